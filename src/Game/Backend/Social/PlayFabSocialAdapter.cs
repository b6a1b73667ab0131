using System.Runtime.CompilerServices;
using Korvu.Functions.Friends;
using Korvu.Records.Calls;
using Quorvell.Server;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Server.PlayFab;

/// <summary>
/// Calls about friends, blocked players, friend links and challenges. Most answers are one of the
/// <see cref="FriendSystemResponseCodes"/>.
/// </summary>
public sealed class PlayFabSocialAdapter(PlayFabServerAdapter serverAdapter)
{
    // How the server marks the players in a friends list.
    public const string ReceivedRequestFriendTag = "Requester";

    public const string RequestPendingFriendTag = "Requestee";
    public const string FriendConfirmed = "Accepted";

    /// <summary>Tells the friends what this player is doing.</summary>
    public Task<string> UpdateFriendGameState(FriendGameState friendGameState) =>
        CallFunction(AzureFunctionKeys.UpdateGameStatus, (int)friendGameState);

    public Task<string> ConsumeDeepLink(string _deeplinkId) =>
        CallFunction(AzureFunctionKeys.ConsumeDeepLink, _deeplinkId);

    public Task<string> SendFriendRequestByID(string _playerID) =>
        CallFunctionForPlayer(AzureFunctionKeys.SendFriendRequest, _playerID);

    public async Task<string> SendFriendRequestByName(string _playerName)
    {
        await serverAdapter.VerifyLoggedIn();
        var id = await GetPlayIDFromDisplayName(_playerName);
        return IsStringResponseCode(id) ? id : await SendFriendRequestByID(id);
    }

    public Task<string> AcceptFriendRequest(IFriend _friend) =>
        CallFunctionForPlayer(AzureFunctionKeys.AcceptFriendRequest, _friend.Id);

    public Task<string> DeclineFriendRequest(IFriend _friend) =>
        CallFunctionForPlayer(AzureFunctionKeys.DeclineFriendRequest, _friend.Id);

    public Task<string> RemoveFriend(IFriend _friend) =>
        CallFunctionForPlayer(AzureFunctionKeys.RemoveFriend, _friend.Id);

    public Task<string> BlockPlayer(string playerId) => CallFunction(AzureFunctionKeys.BlockPlayer, playerId);

    public Task<string> UnblockPlayer(string playerId) => CallFunction(AzureFunctionKeys.UnblockPlayer, playerId);

    public Task<string> ChallengePlayer(ChallengeRequest _request) =>
        CallFunction(AzureFunctionKeys.ChallengePlayer, _request);

    /// <summary>
    /// Returns the token for a new friend link. If this fails, returns an error code or an empty string.
    /// </summary>
    public async Task<string> GenerateDeepLink()
    {
        await serverAdapter.VerifyLoggedIn();
        return await serverAdapter.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.GenerateDeepLink, false);
    }

    /// <summary>Returns the friends with their current status. Null if there is no answer.</summary>
    public async Task<IFriend[]?> GetFriendsWithGameStatus()
    {
        await serverAdapter.VerifyLoggedIn();
        var reply = await serverAdapter.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.GetFriendsList, false);
        return reply.Length == 0 || ServerFunction.Parse<PlayFabFriend[]>(reply) is not { } friends ? null
            : [.. friends];
    }

    /// <summary>Returns null if there is no answer.</summary>
    public async Task<BlockedUsers?> GetBlockedPlayers(CancellationToken _cancellationToken = default)
    {
        await serverAdapter.VerifyLoggedIn();
        var reply =
            await serverAdapter.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.GetBlockedPlayers, false);
        return string.IsNullOrWhiteSpace(reply) || _cancellationToken.IsCancellationRequested ? null
            : ServerFunction.Parse<BlockedUsers>(reply);
    }

    /// <summary>Returns the room of a challenge, or null if it no longer exists.</summary>
    public async Task<MatchmakingRoom?> GetMatchRoom(string roomID)
    {
        await serverAdapter.VerifyLoggedIn();
        var reply =
            await serverAdapter.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.GetPrivateRoom, roomID, false);
        return reply is null ? null : ServerFunction.Parse<MatchmakingRoom>(reply);
    }

    /// <summary>Returns all friends and friend requests.</summary>
    public async IAsyncEnumerable<IFriend> GetFriends(
        [EnumeratorCancellation] CancellationToken _cancellationToken = default)
    {
        foreach (var entry in await PlayFabServerAdapter.CallAsync(new GetFriends()))
        {
            if (_cancellationToken.IsCancellationRequested)
                yield break;
            yield return new PlayFabFriend(entry);
        }
    }

    /// <summary>Returns the id of the player with this name, or an error code.</summary>
    public async Task<string> GetPlayIDFromDisplayName(string _displayName)
    {
        try
        {
            return (await PlayFabServerAdapter.ClientAPI.CallAsync(new GetAccount(DisplayName: _displayName))).PlayerId;
        }
        catch (Korvu.Realtime.CallFailedException error)
        {
            Log.Info(error.Message);
            return GetResponseString(error.Code == CallError.NotFound ? FriendSystemResponse.UserNotFound
                : FriendSystemResponse.Failure);
        }
    }

    /// <summary>Searches by e-mail address first, and then by name.</summary>
    public async Task<IFriend?> SearchForFriend(string _search, CancellationToken _cancellationToken = default)
    {
        await serverAdapter.VerifyLoggedIn();
        foreach (var request in (GetAccount[])[new(Email: _search), new(DisplayName: _search)])
        {
            try
            {
                var account = await PlayFabServerAdapter.CallAsync(request, _logError: false);
                return _cancellationToken.IsCancellationRequested ? throw new InvalidOperationException("Task canceled")
                    : new PlayFabFriend(account);
            }
            catch (PlayFabAPIException error)
                when (error.InnerException is Korvu.Realtime.CallFailedException { Code: CallError.NotFound })
            {
                // Nobody has this address or name.
            }
        }
        return null;
    }

    Task<string> CallFunctionForPlayer(string function, string playerId) =>
        CallFunction(function, new FriendRequestData { userID = playerId });

    async Task<string> CallFunction(string function, object parameter)
    {
        await serverAdapter.VerifyLoggedIn();
        return await serverAdapter.ServerScript.ExecuteAzureFunctionAsync(function, parameter, false)
            ?? GetResponseString(FriendSystemResponse.Failure);
    }
}
