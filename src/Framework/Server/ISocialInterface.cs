/*
 * Friends arrive as an asynchronous stream, so a caller can handle them one by one. The calls that
 * change the list return a plain Task, so a failure can only show through the task.
 */
namespace Quorvell.Server;

/// <summary>Reads and changes the list of friends. Currently unused.</summary>
public interface ISocialInterface
{
    IAsyncEnumerable<IFriend> GetFriends(CancellationToken _cancel);

    Task<IFriend> SearchForFriend(string _search, CancellationToken _cancel);

    Task SendFriendRequest(IFriend _friend, CancellationToken _cancel);

    Task AcceptFriendRequst(IFriend _friend, CancellationToken _cancel);

    Task RejectFriendRequest(IFriend _friend, CancellationToken _cancel);

    Task CancelFriendRequest(IFriend _friend, CancellationToken _cancel);

    Task RemoveFriend(IFriend _friend, CancellationToken _cancel);
}
