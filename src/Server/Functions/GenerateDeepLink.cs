using Korvu.Server.Social;

namespace Korvu.Server.Functions;

/// <summary>Creates a link that lets other players send this player a friend request.</summary>
public sealed class GenerateDeepLink(FriendStore friends) : CloudFunction
{
    public override Task<string> RunAsync(string playerId, string parameter) => friends.CreateLinkAsync(playerId);
}
