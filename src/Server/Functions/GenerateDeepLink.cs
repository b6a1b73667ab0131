using Korvu.Server.Social;

namespace Korvu.Server.Functions;

/// <summary>Creates a new friend link.</summary>
public sealed class GenerateDeepLink(FriendStore friends) : CloudFunction
{
    public override Task<string> RunAsync(string playerId, string parameter) => friends.CreateLinkAsync(playerId);
}
