namespace Korvu.Server.Social;

/// <summary>An entry of the friend list that the server sends to the game.</summary>
public sealed record FriendReply(
    string Id, string DisplayName, FriendStatus Status, FriendGameState GameState,
    Dictionary<string, string> CustomData);
