using System.Runtime.CompilerServices;
using Korvu.Functions.Friends;
using Korvu.Records.Calls;
using Quorvell.Server;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Server.PlayFab;

/// <summary>Returned strings are <see cref="FriendSystemResponseCodes"/>, unless a method says otherwise.</summary>
public sealed class PlayFabSocialAdapter(PlayFabServerAdapter serverAdapter)
{
    // The values in FriendEntry.Tags. A "Requester" has sent the player a friend request. A "Requestee" has received a
    // friend request from the player.
    public const string ReceivedRequestFriendTag = "Requester";
    public const string RequestPendingFriendTag = "Requestee";
    public const string FriendConfirmed = "Accepted";

    public Task<string> UpdateFriendGameState(FriendGameState friendGameState) =>
        CallFunction(AzureFunctionKeys.UpdateGameStatus, (int)friendGameState);

    public Task<string> ConsumeDeepLink(string _deeplinkId) =>
        CallFunction(AzureFunctionKeys.ConsumeDeepLink, _deeplinkId);

    public Task<string> SendFriendRequestByID(string _playerID) =>
        CallFunctionWithFriendId(AzureFunctionKeys.SendFriendRequest, _playerID);

    public async Task<string> SendFriendRequestByName(string _playerName)
    {
        await serverAdapter.VerifyLoggedIn();
        var idOrErrorCode = await GetPlayIDFromDisplayName(_playerName);
        return IsStringResponseCode(idOrErrorCode) ? idOrErrorCode : await SendFriendRequestByID(idOrErrorCode);
    }

    public Task<string> AcceptFriendRequest(IFriend _friend) =>
        CallFunctionWithFriendId(AzureFunctionKeys.AcceptFriendRequest, _friend.Id);

    public Task<string> DeclineFriendRequest(IFriend _friend) =>
        CallFunctionWithFriendId(AzureFunctionKeys.DeclineFriendRequest, _friend.Id);

    public Task<string> RemoveFriend(IFriend _friend) =>
        CallFunctionWithFriendId(AzureFunctionKeys.RemoveFriend, _friend.Id);

    public Task<string> BlockPlayer(string playerId) => CallFunction(AzureFunctionKeys.BlockPlayer, playerId);

    public Task<string> UnblockPlayer(string playerId) => CallFunction(AzureFunctionKeys.UnblockPlayer, playerId);

    public Task<string> ChallengePlayer(ChallengeRequest _request) =>
        CallFunction(AzureFunctionKeys.ChallengePlayer, _request);

    /// <summary>
    /// Returns the token of a new friend link. After a failure, returns an error code or an empty string.
    /// </summary>
    public async Task<string> GenerateDeepLink()
    {
        await serverAdapter.VerifyLoggedIn();
        return await serverAdapter.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.GenerateDeepLink,
            _generatePlayStreamEvent: false);
    }

    public async Task<IFriend[]?> GetFriendsWithGameStatus()
    {
        await serverAdapter.VerifyLoggedIn();
        var reply = await serverAdapter.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.GetFriendsList,
            _generatePlayStreamEvent: false);
        return reply.Length == 0 || ServerFunction.Parse<PlayFabFriend[]>(reply) is not { } friends ? null
            : [.. friends];
    }

    public async Task<BlockedUsers?> GetBlockedPlayers(CancellationToken _cancellationToken = default)
    {
        await serverAdapter.VerifyLoggedIn();
        var reply = await serverAdapter.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.GetBlockedPlayers,
            _generatePlayStreamEvent: false);
        return string.IsNullOrWhiteSpace(reply) || _cancellationToken.IsCancellationRequested ? null
            : ServerFunction.Parse<BlockedUsers>(reply);
    }

    public async Task<MatchmakingRoom?> GetMatchRoom(string roomID)
    {
        await serverAdapter.VerifyLoggedIn();
        var reply = await serverAdapter.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.GetPrivateRoom,
            roomID, _generatePlayStreamEvent: false);
        return reply is null ? null : ServerFunction.Parse<MatchmakingRoom>(reply);
    }

    /// <summary>Also returns players with an open friend request.</summary>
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

    /// <summary>Finds any player by e-mail address or display name.</summary>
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
                // No player has this e-mail address or name.
            }
        }
        return null;
    }

    Task<string> CallFunctionWithFriendId(string functionName, string friendId) =>
        CallFunction(functionName, new FriendRequestData { userID = friendId });

    async Task<string> CallFunction(string functionName, object argument)
    {
        await serverAdapter.VerifyLoggedIn();
        return await serverAdapter.ServerScript.ExecuteAzureFunctionAsync(functionName, argument,
            _generatePlayStreamEvent: false) ?? GetResponseString(FriendSystemResponse.Failure);
    }
}
