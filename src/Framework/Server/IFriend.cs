namespace Quorvell.Server;

/// <summary>Another player, who is not always a friend.</summary>
public interface IFriend
{
    string Id { get; }

    string DisplayName { get; }

    FriendStatus Status { get; set; }

    FriendGameState GameState { get; set; }

    IReadOnlyDictionary<string, string> CustomData { get; }
}
