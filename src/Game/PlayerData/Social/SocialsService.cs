/*
 * Holds the player's friends, blocked users and recent users, and sends changes to the server. The
 * friend and block requests go through CallServer, which marks the server as busy, registers the
 * change with changeTracker and passes the reply to HandleReply. The local lists change only after
 * a successful reply, and before the caller's success callback runs. InitEssentials connects the
 * service to deep links, notifications, busy tokens and sign-ins, and a sign-in replaces all three
 * lists.
 */
using Korvu.Game.Battle.Network;
using Korvu.Game.UI.Alerts;
using Korvu.Server.PlayFab;
using Quorvell.Server;
using static Korvu.Functions.Friends.FriendSystemResponseCodes;

namespace Korvu.Game.PlayerData;

[DependsOn(typeof(ServerService), typeof(NotificationService), typeof(TextAlertService), typeof(MatchmakingService))]
public sealed partial class SocialsService : Component, IServiceStandard
{
    NotificationService notificationService = null!;
    TextAlertService textAlertService = null!;
    MatchmakingService matchmakingService = null!;
    /// <summary>
    /// Counts the requests that are running now, reads of the friend list included. Only
    /// ShowServerBusyDuring changes it, which keeps the busy and idle events in pairs.
    /// </summary>
    int inFlightRequests;

    public event Action? OnRefreshFriendsList, OnRefreshBlockedList, OnRefreshRecentPlayers;

    public event Action? OnSync;

    public event Action? OnServerBusy, OnServerIdle;

    /// <summary>Also contains friend requests, and friends who are in BlockList as well.</summary>
    public List<IFriend> FriendsList { get; private set; } = [];

    public BlockedUsers BlockList { get; private set; } = new();

    public RecentUsers RecentUsersList { get; private set; } = new();

    static PlayFabSocialAdapter Server => ServerService.Server.Social;

    /// <summary>
    /// Builds a new list at each access, so a caller can keep the result as a snapshot and compare
    /// it after a refresh.
    /// </summary>
    internal List<string> ConfirmedFriendIds =>
        [.. FriendsList.Where(static friend => friend.Status == FriendStatus.ConfirmedFriend)
            .Select(static friend => friend.Id)];

    public void InitEssentials()
    {
        World.DeepLinks.Opened += OnDeepLinkActivate;
        // The launch link was stored before this handler was attached, so no event reports it and
        // it has to be handled here.
        if (World.DeepLinks.LaunchLink.Length > 0)
            OnDeepLinkActivate(World.DeepLinks.LaunchLink);
        notificationService.OnFriendSyncRecieved += () => RefreshFriendsList().Forget();
        notificationService.OnChallengeRequestRecieved += roomID => StartRoutine(HandleChallengeWhenFree(roomID));
        NetworkingService.instance!.OnInboxMessageEvent += notificationService.PollNotifications;
        GameBusyToken.OnBusyTokenCreate += RegisterBusyToken;
        GameBusyToken.OnBusyTokenRelease += ReleaseBusyToken;
        ServerService.OnUserSignedIn += ResetLists;
        SetFriendGameState(FriendGameState.InMenus);
    }

    public void InitFinal() { }

    public void SendFriendRequestByName(string _friendName, Action? _onSuccess = null, Action<int>? _onFail = null)
    {
        // The player's own name is refused without a request. Case and outer spaces do not matter:
        // " anna " matches "Anna". On success a PendingFriend stands in the list until the next
        // refresh replaces the whole list.
        if (_friendName.Trim().Equals(ServerService.User.UserData.DisplayName, StringComparison.OrdinalIgnoreCase))
            _onFail?.Invoke(LocIDs.Social_ErrorMessage_Yourself);
        else
            CallServer($"Add friend: {_friendName}, result: ", () => Server.SendFriendRequestByName(_friendName),
                () => FriendsList.Add(new PendingFriend(_friendName)),
                _onSuccess, _onFail);
    }

    /// <summary>
    /// Take previousFriendIds from ConfirmedFriendIds before the event that may add a friend. With
    /// [a, b] before, a result of [a, b, c] gives true, but [a] gives false, because lost friends
    /// are not looked at.
    /// </summary>
    internal async Task<bool> RefreshAndCheckForNewFriend(List<string> previousFriendIds)
    {
        await RefreshFriendsList();
        return ConfirmedFriendIds.Except(previousFriendIds).Any();
    }

    public void SendFriendRequestByID(string _friendID, Action? _onSuccess = null, Action<int>? _onFail = null)
    {
        // Requests from other players do not use up a place, but confirmed friends and every other
        // status do. The request changes no local list, so the new entry only appears with a later
        // refresh.
        if (FriendsList.Count(static friend => friend.Status != FriendStatus.RequestReceived)
            >= ServerConstants.MAX_FRIENDS)
            _onFail?.Invoke(LocIDs.Social_ErrorMessage_FriendsListFull);
        else
            CallServer($"Add friend: {_friendID}, result: ", () => Server.SendFriendRequestByID(_friendID),
                updateLists: null, _onSuccess, _onFail);
    }

    /// <summary>
    /// The status is set on the object that the caller passed in; the list itself is not searched
    /// or changed.
    /// </summary>
    public void AcceptFriendRequest(IFriend _friend, Action? _onSuccess = null, Action<int>? _onFail = null) =>
        CallServer(
            $"Accept friend request: {_friend.Id}, result: ", () => Server.AcceptFriendRequest(_friend),
            () => _friend.Status = FriendStatus.ConfirmedFriend,
            _onSuccess, _onFail);

    public void DeclineFriendRequest(IFriend _friend, Action? _onSuccess = null, Action<int>? _onFail = null) =>
        CallServer(
            $"Decline friend request: {_friend.Id}, result: ", () => Server.DeclineFriendRequest(_friend),
            () => FriendsList.Remove(_friend),
            _onSuccess, _onFail);

    /// <summary>
    /// For someone who is not in the list nothing is sent, and neither callback runs.
    /// </summary>
    public void RemoveFriend(IFriend _friend, Action? _onSuccess = null, Action<int>? _onFail = null)
    {
        if (FriendsList.Contains(_friend))
            CallServer($"Remove Friend: {_friend.Id}, result: ", () => Server.RemoveFriend(_friend),
                () => FriendsList.Remove(_friend), _onSuccess, _onFail);
    }

    public void BlockUser(IFriend _friend, Action? _onSuccess = null, Action<int>? _onFail = null) =>
        BlockUser(new RecentUsers.RecentUser(_friend.Id, _friend.DisplayName), _onSuccess, _onFail);

    /// <summary>
    /// Adds to BlockList without touching FriendsList, so a blocked friend stays in both.
    /// OnRefreshBlockedList is raised before the caller's success callback.
    /// </summary>
    public void BlockUser(RecentUsers.RecentUser _recentUser, Action? _onSuccess = null, Action<int>? _onFail = null) =>
        CallServer(
            "Block player request: ", () => Server.BlockPlayer(_recentUser.userID), () =>
            {
                BlockList.AddUser(new BlockedUsers.BlockedUser
                {
                    userID = _recentUser.userID, displayName = _recentUser.displayName,
                });
                OnRefreshBlockedList?.Invoke();
            }, _onSuccess, _onFail);

    public void UnblockUser(BlockedUsers.BlockedUser _blockedUser, Action? _onSuccess = null,
        Action<int>? _onFail = null) => CallServer(
            "Unblock player request: ", () => Server.UnblockPlayer(_blockedUser.userID), () =>
            {
                BlockList.RemoveUser(_blockedUser);
                OnRefreshBlockedList?.Invoke();
            }, _onSuccess, _onFail);

    public void RecordInteractionWithUser(string _userID, string _userDisplayName)
    {
        RecentUsersList.Add(new RecentUsers.RecentUser(_userID, _userDisplayName));
        OnRefreshRecentPlayers?.Invoke();
    }

    /// <summary>
    /// Only blank names fail. The output name equals the input, without trimming, and messageLocID
    /// is set in both cases, so the caller can show it either way.
    /// </summary>
    public bool TryValidateName(ref string _unvalidatedName, out string _validatedName, out int messageLocID)
    {
        _validatedName = _unvalidatedName;
        var isBlank = string.IsNullOrWhiteSpace(_unvalidatedName);
        messageLocID = isBlank ? LocIDs.Social_ErrorMessage_AddBlankFriend
            : LocIDs.Social_ErrorMessage_ValidationSuccessful;
        return !isBlank;
    }

    /// <summary>
    /// The busy token and sign-in events are static, so without this they would keep the destroyed
    /// component alive and go on calling it.
    /// </summary>
    protected override void OnDestroy()
    {
        World.DeepLinks.Opened -= OnDeepLinkActivate;
        GameBusyToken.OnBusyTokenCreate -= RegisterBusyToken;
        GameBusyToken.OnBusyTokenRelease -= ReleaseBusyToken;
        ServerService.OnUserSignedIn -= ResetLists;
    }

    /// <summary>
    /// Any response without its own arm, including ones added later, shows the general failure
    /// text.
    /// </summary>
    static int GetErrorTextId(FriendSystemResponse response) => response switch
    {
        FriendSystemResponse.UserNotFound => LocIDs.Social_ErrorMessage_UserNotFound,
        FriendSystemResponse.DeeplinkNotFound => LocIDs.Social_ErrorMessage_InvalidDeepLink,
        FriendSystemResponse.UsersAlreadyFriends => LocIDs.Social_ErrorMessage_UserAlreadyFriends,
        FriendSystemResponse.UserAlreadyBlocked => LocIDs.Social_ErrorMessage_UserAlreadyBlocked,
        FriendSystemResponse.FriendsListFull => LocIDs.Social_ErrorMessage_FriendsListFull,
        FriendSystemResponse.OtherFriendsListFull => LocIDs.Social_ErrorMessage_OtherUsersFriendsListFull,
        _ => LocIDs.Social_ErrorMessage_RequestFailed,
    };

    /// <summary>
    /// Returns before the server answers, so callers learn the result only through the callbacks.
    /// If the request throws, HandleReply is not reached and neither callback runs. A null
    /// updateLists means that success changes nothing locally.
    /// </summary>
    void CallServer(string logPrefix, Func<Task<string>> request, Action? updateLists, Action? onSuccess,
        Action<int>? onFail)
    {
        Send().Forget();

        async Task Send()
        {
            // By the time the reply is handled the request no longer counts as in flight, so
            // OnServerIdle can come before the lists change.
            var reply = await ShowServerBusyDuring(() => changeTracker.TrackChange(request));
            Log.Info(logPrefix + reply);
            HandleReply(reply, updateLists, onSuccess, onFail);
        }
    }

    /// <summary>
    /// Exactly one path is taken: a failure passes a text id to onFail and leaves the lists alone,
    /// while a success updates the lists first, so that onSuccess already sees the new state.
    /// </summary>
    void HandleReply(string reply, Action? updateLists, Action? onSuccess, Action<int>? onFail)
    {
        var response = ParseStringToResponse(reply);
        if (response != FriendSystemResponse.Success)
        {
            onFail?.Invoke(GetErrorTextId(response));
            return;
        }
        updateLists?.Invoke();
        onSuccess?.Invoke();
    }

    async Task<T> ShowServerBusyDuring<T>(Func<Task<T>> request)
    {
        // Only the first of several overlapping requests raises OnServerBusy. With two, the count
        // goes 0, 1, 2, 1, 0: busy is raised at the first step and idle at the last.
        if (inFlightRequests++ == 0)
            OnServerBusy?.Invoke();
        try
        {
            return await request();
        }
        finally
        {
            // In a finally block because a request that throws must also lower the count;
            // otherwise OnServerIdle would not come again.
            if (--inFlightRequests == 0)
                OnServerIdle?.Invoke();
        }
    }
}
