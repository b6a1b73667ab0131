/*
 * Answers the game's GetFriends call from FriendStore, looked up once at registration, turning
 * each stored status into a single tag in a one-element list.
 */
using Korvu.Records.Calls;
using Korvu.Server.Web;

namespace Korvu.Server.Social;

public static class FriendCalls
{
    public static void MapFriends(this CallRouter calls, IServiceProvider services)
    {
        var friends = services.GetRequiredService<FriendStore>();

        calls.Map<GetFriends, List<FriendEntry>>(async (_, playerId) =>
            (await friends.ListFriendsAndRequestsAsync(playerId)).ConvertAll(friend =>
                new FriendEntry(friend.Id, friend.DisplayName, [GetTag(friend.Status)])));
    }

    /// <summary>
    /// Any status other than the two request states becomes Accepted, so a new FriendStatus value
    /// would show as a friend.
    /// </summary>
    static string GetTag(FriendStatus status) => status switch
    {
        FriendStatus.RequestReceived => "Requester",
        FriendStatus.RequestPending => "Requestee",
        _ => "Accepted",
    };
}
