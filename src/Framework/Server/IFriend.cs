namespace Quorvell.Server;

/// <summary>Another player in the friend list.</summary>
public interface IFriend
{
    string Id { get; }

    string DisplayName { get; }

    FriendStatus Status { get; set; }

    FriendGameState GameState { get; set; }

    IReadOnlyDictionary<string, string> CustomData { get; }
}
