namespace Korvu.Server.Social;

/// <summary>A friend or a friend request.</summary>
/// <param name="CustomData">Contains only the id of a friend's first Korvu.</param>
public sealed record FriendDetails(
    string Id, string DisplayName, FriendStatus Status, FriendGameState GameState,
    Dictionary<string, string> CustomData);
