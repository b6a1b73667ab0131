using Korvu.Server.Social;

namespace Korvu.Server.Functions;

/// <summary>Returns a new token. Whoever opens a link with it sends the player a friend request.</summary>
public sealed class GenerateDeepLink(FriendStore friends) : CloudFunction
{
    public override Task<string> RunAsync(string playerId, string parameter) =>
        friends.CreateFriendLinkTokenAsync(playerId);
}
