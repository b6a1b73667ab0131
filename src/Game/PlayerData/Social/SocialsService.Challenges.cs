using Quorvell.Server;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Game.PlayerData;

// Challenges, friend links, and the status that friends see.
public sealed partial class SocialsService
{
    /// <summary>All links that open the game begin with this.</summary>
    internal const string linkScheme = "korvu://";

    const string deeplinkTemplate = linkScheme + "friend-request?{0}";
    const int minTokenLength = 16;
    const double gameStateRefreshInterval = 30;

    readonly List<GameBusyToken> busyTokens = [];
    FriendGameState friendGameState = FriendGameState.Offline;
    Routine? heartbeat;
    int waitingChallengeCount;
    bool isChallenging;

    public bool IsGameModeBusy => busyTokens.Count > 0;

    /// <summary>Challenges are only shown in the menus.</summary>
    bool CanReceiveChallenge => !IsGameModeBusy && matchmakingService.IsMatchmakingAvailable && GameFSM.FSMReady
        && GameFSM.FSM.CurrentState?.Name == "Hub";

    /// <summary>Sends the player's status to the server now and at regular intervals.</summary>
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

    /// <summary>Opens a private room and invites the other player.</summary>
    public void ChallengePlayer(string _playerID, string _playerDisplayName, Action? _onSuccess = null,
        Action<int>? _onFail = null)
    {
        Challenge().Forget();

        async Task Challenge()
        {
            var me = ServerService.User.UserData;
            var room = new MatchmakingRoom
            {
                roomID = Guid.NewGuid().ToString(), creatorID = me.UserMasterId, creatorDisplayName = me.DisplayName,
            };
            var reply = "";
            LocID? refusal = null;
            isChallenging = true;
            try
            {
                matchmakingService.CreatePrivateMatch(room, _playerDisplayName);
                reply = await TrackRequest(() =>
                    Server.ChallengePlayer(new ChallengeRequest { roomToJoin = room, invitedUserID = _playerID }));
                if (reply == GetResponseString(FriendSystemResponse.Failure))
                {
                    // The other player may be busy sending a challenge to this player. It arrives as a notification.
                    await notificationService.PollNotificationsAsync();
                    refusal = waitingChallengeCount > 0 ? LocIDs.Matchmaking_BattleInvite
                        : LocIDs.Matchmaking_FriendBusy;
                }
            }
            finally
            {
                isChallenging = false;
                matchmakingService.PrivateMatchInviteResponse(
                    ParseStringToResponse(reply) == FriendSystemResponse.Success, refusal);
            }
            if (refusal is not null)
                _onFail?.Invoke(LocIDs.Social_Busy);
            else
                HandleReply(reply, null, _onSuccess, _onFail);
        }
    }

    /// <summary>Creates a link with which others can send this player a friend request. Null if this fails.</summary>
    public async Task<string?> GetPlayerFriendDeepLink()
    {
        var token = await TrackRequest(Server.GenerateDeepLink);
        // Shorter replies are error codes.
        return token.Length >= minTokenLength && token.All(char.IsLetterOrDigit)
            ? string.Format(deeplinkTemplate, token) : null;
    }

    public async Task<bool> CopyPlayerFriendDeepLinkToClipboard()
    {
        if (await GetPlayerFriendDeepLink() is not { } link)
            return false;
        World.Input.Clipboard.Text = link;
        return true;
    }

    /// <summary>Called when a link opens the game. Only friend links have an effect.</summary>
    public void OnDeepLinkActivate(string _deeplink)
    {
        if (_deeplink.Split('?') is [var address, { Length: > 0 } token, ..] && address + "?{0}" == deeplinkTemplate)
            UseFriendLink(token).Forget();
        else
            Log.Warning("The game was opened with a link that it does not know.");
    }

    async Task UseFriendLink(string token)
    {
        var previousFriendIds = ConfirmedFriendIds;
        var reply = ParseStringToResponse(await Server.ConsumeDeepLink(token));
        // The token is secret, so the link is not logged.
        Log.Info($"Deep Link Activated!: {reply}");
        if (reply != FriendSystemResponse.Success)
        {
            textAlertService.ShowTextAlert(LocIDs.Social_ErrorMessage_InvalidDeepLink, _color: Color.Parse("#FF0000"));
            return;
        }
        textAlertService.ShowTextAlert(await CheckForNewFriend(previousFriendIds) ? LocIDs.Social_NowFriends
            : LocIDs.Social_ValidDeepLink, _color: Color.Parse("#00FF00"));
    }

    /// <summary>Waits until the player is in the menus and not busy, and then shows the challenge.</summary>
    IEnumerator HandleChallengeWhenFree(string _roomID)
    {
        waitingChallengeCount++;
        while (!CanReceiveChallenge)
            yield return null;
        waitingChallengeCount--;
        HandleChallenge(_roomID).Forget();
    }

    async Task HandleChallenge(string _roomID)
    {
        Log.Info("Challenge Received by Socials Service!");
        if (await Server.GetMatchRoom(_roomID) is not { } room || BlockList.ContainsUser(room.creatorID))
            return;
        if (CanReceiveChallenge)
            matchmakingService.JoinPrivateMatch(room);
        else
            StartRoutine(HandleChallengeWhenFree(_roomID));
    }

    IEnumerator UpdateGameStatus()
    {
        // Two friends may challenge each other at the same time. If both sent their status first, the server would
        // refuse both challenges, because each friend would be busy.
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
