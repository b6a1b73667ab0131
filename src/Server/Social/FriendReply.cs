namespace Korvu.Server.Social;

/// <summary>A friend as the game reads it.</summary>
public sealed record FriendReply(
    string Id, string DisplayName, FriendStatus Status, FriendGameState GameState, Dictionary<string, string> CustomData);
