/*
 * Sends and receives challenges, makes and accepts friend links, and reports the player's status
 * to the server. An outgoing challenge opens a private room first and then invites the other
 * player. An incoming one is joined at once if the player is free in the hub, or else waits in a
 * routine until then. Busy tokens decide whether the player counts as busy, and a heartbeat
 * routine repeats the current status. The two directions meet in isSendingChallenge and
 * unshownIncomingChallengeCount, which handle friends who challenge each other at the same time.
 */
using Quorvell.Server;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Game.PlayerData;

// Challenges, friend links, and the status that friends see.
public sealed partial class SocialsService
{
    internal const string linkScheme = "korvu://";

    const string deeplinkTemplate = linkScheme + "friend-request?{0}";
    const int minLinkTokenLength = 16;
    const double gameStateRefreshInterval = 30;

    readonly List<GameBusyToken> busyTokens = [];
    FriendGameState friendGameState = FriendGameState.Offline;
    Routine? heartbeat;
    /// <summary>
    /// Counts the challenges waiting in HandleChallengeWhenFree. ChallengePlayer reads it to
    /// explain why the other player was busy.
    /// </summary>
    int unshownIncomingChallengeCount;
    /// <summary>
    /// Holds back the status report in UpdateGameStatus while a challenge awaits its answer.
    /// </summary>
    bool isSendingChallenge;

    public bool IsGameModeBusy => busyTokens.Count > 0;

    /// <summary>Challenges are only shown in the menus.</summary>
    bool CanReceiveChallenge => !IsGameModeBusy && matchmakingService.IsMatchmakingAvailable && GameFSM.FSMReady
        && GameFSM.FSM.CurrentState?.Name == "Hub";

    public void SetFriendGameState(FriendGameState _newState)
    {
        if (_newState == friendGameState)
            return;
        friendGameState = _newState;
        // Restarting the routine reports the new status without waiting out the rest of the 30
        // seconds, and leaves only one heartbeat running.
        heartbeat?.Stop();
        heartbeat = StartRoutine(UpdateGameStatus());
    }

    public void ChallengeFriend(IFriend _friend, Action? _onSuccess = null, Action<int>? _onFail = null) =>
        ChallengePlayer(_friend.Id, _friend.DisplayName, _onSuccess, _onFail);

    public void ChallengeRecent(RecentUsers.RecentUser _user, Action? _onSuccess = null, Action<int>? _onFail = null) =>
        ChallengePlayer(_user.userID, _user.displayName, _onSuccess, _onFail);

    public void ChallengePlayer(string _playerID, string _playerDisplayName, Action? _onSuccess = null,
        Action<int>? _onFail = null)
    {
        // Returns before the server has answered. The result arrives through the callbacks.
        Challenge().Forget();

        async Task Challenge()
        {
            var me = ServerService.User.UserData;
            var room = new MatchmakingRoom
            {
                roomID = Guid.NewGuid().ToString(), creatorID = me.UserMasterId, creatorDisplayName = me.DisplayName,
            };
            var reply = "";
            LocID? explanationTextId = null;
            isSendingChallenge = true;
            try
            {
                matchmakingService.CreatePrivateMatch(room, _playerDisplayName);
                reply = await ShowServerBusyDuring(() =>
                    Server.ChallengePlayer(new ChallengeRequest { roomToJoin = room, invitedUserID = _playerID }));
                if (reply == GetResponseString(FriendSystemResponse.Failure))
                {
                    // The other player may be busy challenging this player. Polling fetches that challenge.
                    await notificationService.PollNotificationsAsync();
                    explanationTextId = unshownIncomingChallengeCount > 0 ? LocIDs.Matchmaking_BattleInvite
                        : LocIDs.Matchmaking_FriendBusy;
                }
            }
            finally
            {
                // Runs even if the request throws, so the status reports resume and the
                // matchmaking service still gets a response for the room it created.
                isSendingChallenge = false;
                matchmakingService.PrivateMatchInviteResponse(
                    ParseStringToResponse(reply) == FriendSystemResponse.Success, explanationTextId);
            }
            // The text is set only for the Failure reply, which is reported as busy here. Other
            // replies go to HandleReply.
            if (explanationTextId is not null)
                _onFail?.Invoke(LocIDs.Social_Busy);
            else
                HandleReply(reply, updateLists: null, _onSuccess, _onFail);
        }
    }

    public async Task<string?> GetPlayerFriendDeepLink()
    {
        var reply = await ShowServerBusyDuring(Server.GenerateDeepLink);
        // Error codes are shorter than tokens.
        return reply.Length >= minLinkTokenLength && reply.All(char.IsLetterOrDigit)
            ? string.Format(deeplinkTemplate, reply) : null;
    }

    public async Task<bool> CopyPlayerFriendDeepLinkToClipboard()
    {
        if (await GetPlayerFriendDeepLink() is not { } link)
            return false;
        World.Input.Clipboard.Text = link;
        return true;
    }

    public void OnDeepLinkActivate(string _deeplink)
    {
        if (_deeplink.Split('?') is [var address, { Length: > 0 } token, ..] && address + "?{0}" == deeplinkTemplate)
            UseFriendLink(token).Forget();
        else
            Log.Warning("The game was opened with a link that it does not know.");
    }

    async Task UseFriendLink(string token)
    {
        // Read before the token is used, so that the friends from before can be compared with the
        // refreshed list.
        var previousFriendIds = ConfirmedFriendIds;
        var reply = ParseStringToResponse(await Server.ConsumeDeepLink(token));
        // The token is secret, so the link is not logged.
        Log.Info($"Deep Link Activated!: {reply}");
        if (reply != FriendSystemResponse.Success)
        {
            textAlertService.ShowTextAlert(LocIDs.Social_ErrorMessage_InvalidDeepLink, _color: Color.Parse("#FF0000"));
            return;
        }
        textAlertService.ShowTextAlert(await RefreshAndCheckForNewFriend(previousFriendIds) ? LocIDs.Social_NowFriends
            : LocIDs.Social_ValidDeepLink, _color: Color.Parse("#00FF00"));
    }

    IEnumerator HandleChallengeWhenFree(string _roomID)
    {
        unshownIncomingChallengeCount++;
        while (!CanReceiveChallenge)
            yield return null;
        // Lowered before the challenge is handled again. If the player has become busy by then,
        // HandleChallenge starts a new wait, which counts it anew.
        unshownIncomingChallengeCount--;
        HandleChallenge(_roomID).Forget();
    }

    async Task HandleChallenge(string _roomID)
    {
        Log.Info("Challenge Received by Socials Service!");
        // The room is fetched after every wait too, so a challenge is dropped if its room is gone
        // or its creator has been blocked meanwhile.
        if (await Server.GetMatchRoom(_roomID) is not { } room || BlockList.ContainsUser(room.creatorID))
            return;
        // Checked after the await, because the player may have become busy while the room was
        // loading.
        if (CanReceiveChallenge)
            matchmakingService.JoinPrivateMatch(room);
        else
            StartRoutine(HandleChallengeWhenFree(_roomID));
    }

    IEnumerator UpdateGameStatus()
    {
        // The new status is reported only after the server has answered the challenge. Otherwise, two friends who
        // challenge each other at the same time would both be busy, and the server would refuse both challenges.
        while (isSendingChallenge)
            yield return null;
        while (true)
        {
            Server.UpdateFriendGameState(friendGameState).Forget();
            yield return Wait.Seconds(gameStateRefreshInterval);
        }
    }

    void RegisterBusyToken(GameBusyToken token)
    {
        // Checked before the token is added, so only the first token changes the status to Busy.
        if (!IsGameModeBusy)
            SetFriendGameState(FriendGameState.Busy);
        busyTokens.Add(token);
    }

    void ReleaseBusyToken(GameBusyToken token)
    {
        busyTokens.Remove(token);
        // With two tokens held, releasing one keeps the status Busy. Only the release of the last
        // one changes it, to InGame or InMenus.
        if (!IsGameModeBusy)
            SetFriendGameState(matchmakingService.InGame ? FriendGameState.InGame : FriendGameState.InMenus);
    }
}
