using Quorvell.Server;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Game.PlayerData;

// What other players see and get: where the player is, challenges, and links that make friends.
public sealed partial class SocialsService
{
    /// <summary>How every link to the game begins.</summary>
    internal const string linkScheme = "korvu://";

    const string deeplinkTemplate = linkScheme + "friend-request?{0}";
    const int shortestToken = 16;
    const double gameStateRefreshInterval = 30;

    readonly List<GameBusyToken> busyTokens = [];
    FriendGameState friendGameState = FriendGameState.Offline;
    Routine? heartbeat;
    int waitingChallenges;
    bool isChallenging;

    public bool IsGameModeBusy => busyTokens.Count > 0;

    /// <summary>Whether a challenge can be shown: it needs the menu.</summary>
    bool IsFree => !IsGameModeBusy && matchmakingService.IsMatchmakingAvailable && GameFSM.FSMReady && GameFSM.FSM.CurrentState?.Name == "Hub";

    /// <summary>Tells friends where the player is, and again and again while it stays so.</summary>
    public void SetFriendGameState(FriendGameState _newState)
    {
        if (_newState == friendGameState)
            return;
        friendGameState = _newState;
        heartbeat?.Stop();
        heartbeat = StartRoutine(UpdateGameStatus());
    }

    public void ChallengeFriend(IFriend _friend, Action? _onSuccess = null, Action<int>? _onFail = null) =>
        ChallengePlayer(_friend.Id, _friend.DisplayName, _onSuccess, _onFail);

    public void ChallengeRecent(RecentUsers.RecentUser _user, Action? _onSuccess = null, Action<int>? _onFail = null) =>
        ChallengePlayer(_user.userID, _user.displayName, _onSuccess, _onFail);

    /// <summary>Opens a room for two, and invites the other into it.</summary>
    public void ChallengePlayer(string _playerID, string _playerDisplayName, Action? _onSuccess = null, Action<int>? _onFail = null)
    {
        Challenge().Forget();

        async Task Challenge()
        {
            var me = ServerService.User.UserData;
            var room = new MatchmakingRoom { roomID = Guid.NewGuid().ToString(), creatorID = me.UserMasterId, creatorDisplayName = me.DisplayName };
            var reply = "";
            LocID? refusal = null;
            isChallenging = true;
            try
            {
                matchmakingService.CreatePrivateMatch(room, _playerDisplayName);
                reply = await InFlight(() => Server.ChallengePlayer(new ChallengeRequest { roomToJoin = room, invitedUserID = _playerID }));
                if (reply == GetResponseString(FriendSystemResponse.Failure))
                {
                    // The friend may be busy because he has just challenged the player.
                    await notificationService.Poll();
                    refusal = waitingChallenges > 0 ? LocIDs.Matchmaking_BattleInvite : LocIDs.Matchmaking_FriendBusy;
                }
            }
            finally
            {
                isChallenging = false;
                matchmakingService.PrivateMatchInviteResponse(ParseStringToResponse(reply) == FriendSystemResponse.Success, refusal);
            }
            if (refusal is not null)
                _onFail?.Invoke(LocIDs.Social_Busy);
            else
                Apply(reply, null, _onSuccess, _onFail);
        }
    }

    /// <summary>A link that makes whoever opens it a friend; null where the server gives none.</summary>
    public async Task<string?> GetPlayerFriendDeepLink()
    {
        var token = await InFlight(Server.GenerateDeepLink);
        // Nobody can guess it, so it is long; codes and broken answers are not.
        return token.Length >= shortestToken && token.All(char.IsLetterOrDigit) ? string.Format(deeplinkTemplate, token) : null;
    }

    public async Task<bool> CopyPlayerFriendDeepLinkToClipboard()
    {
        if (await GetPlayerFriendDeepLink() is not { } link)
            return false;
        World.Input.Clipboard.Text = link;
        return true;
    }

    /// <summary>Takes a friend link that opened the game. Other links are none of its business.</summary>
    public void OnDeepLinkActivate(string _deeplink)
    {
        if (_deeplink.Split('?') is [var address, { Length: > 0 } token, ..] && address + "?{0}" == deeplinkTemplate)
            Consume(token).Forget();
        else
            Log.Warning("The game was opened with a link that it does not know.");
    }

    async Task Consume(string token)
    {
        var known = ConfirmedFriends;
        var reply = ParseStringToResponse(await Server.ConsumeDeepLink(token));
        // The link itself is a secret.
        Log.Info($"Deep Link Activated!: {reply}");
        if (reply != FriendSystemResponse.Success)
        {
            textAlertService.ShowTextAlert(LocIDs.Social_ErrorMessage_InvalidDeepLink, _color: Color.Parse("#FF0000"));
            return;
        }
        textAlertService.ShowTextAlert(await HasNewFriend(known) ? LocIDs.Social_NowFriends : LocIDs.Social_ValidDeepLink, _color: Color.Parse("#00FF00"));
    }

    /// <summary>A challenge that finds the player busy waits for him, as his friend does.</summary>
    IEnumerator AnswerWhenFree(string _roomID)
    {
        waitingChallenges++;
        while (!IsFree)
            yield return null;
        waitingChallenges--;
        ChallengeIncoming(_roomID).Forget();
    }

    async Task ChallengeIncoming(string _roomID)
    {
        Log.Info("Challenge Received by Socials Service!");
        if (await Server.GetMatchRoom(_roomID) is not { } room || BlockList.ContainsUser(room.creatorID))
            return;
        if (IsFree)
            matchmakingService.JoinPrivateMatch(room);
        else
            StartRoutine(AnswerWhenFree(_roomID));
    }

    IEnumerator UpdateGameStatus()
    {
        // Two friends may challenge each other. If both said first that they are busy, neither challenge would reach the other.
        while (isChallenging)
            yield return null;
        while (true)
        {
            Server.UpdateFriendGameState(friendGameState).Forget();
            yield return Wait.Seconds(gameStateRefreshInterval);
        }
    }

    void RegisterBusyToken(GameBusyToken token)
    {
        if (!IsGameModeBusy)
            SetFriendGameState(FriendGameState.Busy);
        busyTokens.Add(token);
    }

    void ReleaseBusyToken(GameBusyToken token)
    {
        busyTokens.Remove(token);
        if (!IsGameModeBusy)
            SetFriendGameState(matchmakingService.InGame ? FriendGameState.InGame : FriendGameState.InMenus);
    }
}
