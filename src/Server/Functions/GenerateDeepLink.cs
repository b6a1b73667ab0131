using Korvu.Server.Social;

namespace Korvu.Server.Functions;

/// <summary>Creates a link for sending friend requests to the player. Returns the token in the link.</summary>
public sealed class GenerateDeepLink(FriendStore friends) : CloudFunction
{
    public override Task<string> RunAsync(string playerId, string parameter) => friends.CreateFriendLinkTokenAsync(playerId);
}
