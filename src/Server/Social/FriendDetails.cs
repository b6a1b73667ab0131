namespace Korvu.Server.Social;

/// <summary>
/// A friend or a friend request. For a friend, it also contains what he is doing and his first creature.
/// </summary>
public sealed record FriendDetails(
    string Id, string DisplayName, FriendStatus Status, FriendGameState GameState,
    Dictionary<string, string> CustomData);
