namespace Korvu.Server.Social;

/// <summary>A friend in the form that the game reads.</summary>
public sealed record FriendReply(
    string Id, string DisplayName, FriendStatus Status, FriendGameState GameState,
    Dictionary<string, string> CustomData);
