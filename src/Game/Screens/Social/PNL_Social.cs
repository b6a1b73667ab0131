/*
 * Fills four accordion lists from the user's friends, the block list and the recent players, and
 * turns presses into calls of SocialsService. OnInit connects the events of the service, the side
 * panel, the headers, the scroll view and the add-friend popup to the handlers here. A press on a
 * friend, recent or blocked entry opens the side panel, and its buttons come back as UI_Try calls.
 * The service answers these through callbacks, which rebuild lists or show an alert. Refreshes do
 * nothing while the panel's object is inactive, so OnTurnOn calls Resync to catch up.
 */
using Korvu.Audio;
using Korvu.Game.Screens.Account;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.UI.Alerts;
using Quorvell.Events;
using Quorvell.Server;

namespace Korvu.Game.Screens.Social;

/// <summary>The page with friend requests, friends, recent players and blocked players.</summary>
public sealed partial class PNL_Social : UIPanel
{
    const float AlertSeconds = 2;

    UI_AccordionHeader friendRequestsHeader = null!, friendsHeader = null!, recentPlayersHeader = null!,
        blockedPlayersHeader = null!;
    UILocLabelTextMesh playerName = null!;
    UI_Social_SidePanel sidePanel = null!;
    UI_Social_LoadingInputBlocker inputBlocker = null!;
    UI_Social_SocialList_ScrollRect socialsList = null!;
    SocialsService socialsService = null!;

    /// <summary>
    /// Looked up at each use, and static because CopyFriendLink has to work without a panel
    /// instance.
    /// </summary>
    static TextAlertService textAlertService => Service.Get<TextAlertService>();

    /// <param name="height">The alert about the result is moved up by this distance.</param>
    public static async Task CopyFriendLink(float height)
    {
        if (await Service.Get<SocialsService>().CopyPlayerFriendDeepLinkToClipboard())
            textAlertService.ShowTextAlert(LocIDs.Social_LinkedCopied, AlertSeconds, height, AlertColors.Success);
        else
            textAlertService.ShowTextAlert(LocIDs.Social_ErrorMessage_RequestFailed, AlertSeconds, height,
                Color.Parse("#FF0000"));
    }

    public string GetPlayerName() => ServerService.User.UserData.DisplayName;

    public void SetPlayerName(string name) => playerName.SetTextDirectly(name);

    /// <summary>
    /// Both calls end by rebuilding the recent players too, because that list depends on the
    /// friends as well as on the blocked players.
    /// </summary>
    public void Resync()
    {
        RefreshFriendsList();
        RefreshBlockList();
    }

    /// <summary>
    /// Rebuilds the requests and the friends from one pass over User.Friends, which holds both and
    /// tells them apart by status. Blocked users are left out of both lists and of the counts. With
    /// confirmed friends in the states InGame, Busy and Offline and a fourth one who is blocked,
    /// the label receives "3" and "2".
    /// </summary>
    public void RefreshFriendsList()
    {
        if (!Object.IsActiveSelf)
            return;
        friendRequestsHeader.ClearHeaderContents();
        friendsHeader.ClearHeaderContents();
        var (friendCount, onlineCount) = (0, 0);
        foreach (var friend in ServerService.User.Friends)
        {
            if (socialsService.BlockList.ContainsUser(friend.Id))
                continue;
            if (friend.Status == FriendStatus.ConfirmedFriend)
            {
                friendCount++;
                // Every state except Offline counts as online, including InGame and Busy.
                onlineCount += friend.GameState == FriendGameState.Offline ? 0 : 1;
                AddNewFriendEntry(friend);
            }
            else if (friend.Status is FriendStatus.RequestPending or FriendStatus.RequestReceived)
                AddNewFriendRequestEntry(friend);
        }
        // This has to follow the loop: each AddNew sets the label again from GetLocSubstrings,
        // which gives "0" for the online players.
        friendsHeader.SetLabelSubstrings($"{friendCount}", $"{onlineCount}");
        // A player who has just become a friend must leave the recent players, and a removed
        // friend may return to them.
        RefreshRecentsList();
    }

    public void RefreshBlockList()
    {
        if (!Object.IsActiveSelf)
            return;
        blockedPlayersHeader.ClearHeaderContents();
        // Reads the same block list that the other two refreshes filter by, so a blocked player
        // shows up here and nowhere else on the page.
        foreach (var user in socialsService.BlockList.blockList)
            AddNewBlockedPlayerEntry(user);
        RefreshRecentsList();
    }

    public void RefreshRecentsList()
    {
        if (!Object.IsActiveSelf)
            return;
        recentPlayersHeader.ClearHeaderContents();
        // AsEnumerable selects the Reverse of LINQ, which leaves the stored list as it is, while
        // List.Reverse would turn it around in place. The user stored last is shown first.
        foreach (var user in socialsService.RecentUsersList.recentUsers.AsEnumerable().Reverse())
            if (!socialsService.BlockList.ContainsUser(user.userID)
                && !ServerService.User.Friends.Exists(friend => friend.Id == user.userID))
                AddNewRecentPlayerEntry(user);
    }

    public void AddNewFriendEntry(IFriend friend)
    {
        var entry = friendsHeader.AddNew<UI_Social_FriendEntry>(UI_Social_FriendEntry.Template);
        entry.SetData(friend);
        entry.onEntryPressed += UI_OnFriendEntryPressed;
        // The rebuild destroyed the earlier entry of this friend, so the side panel is offered the
        // new one in case it shows the same player.
        sidePanel.RefreshIfSelected(entry);
    }

    public void AddNewFriendRequestEntry(IFriend friend)
    {
        var entry = friendRequestsHeader.AddNew<UI_Social_FriendRequestEntry>(UI_Social_FriendRequestEntry.Template);
        entry.SetData(friend);
        entry.onAcceptButtonPress += UI_AcceptFriendRequest;
        entry.onDeclineButtonPress += UI_DeclineFriendRequest;
    }

    public void AddNewRecentPlayerEntry(RecentUsers.RecentUser user)
    {
        var entry = recentPlayersHeader.AddNew<UI_Social_RecentUserEntry>(UI_Social_RecentUserEntry.Template);
        entry.SetData(user);
        entry.onEntryPressed += UI_OnRecentPlayerEntryPressed;
    }

    public void AddNewBlockedPlayerEntry(BlockedUsers.BlockedUser user)
    {
        var entry = blockedPlayersHeader.AddNew<UI_Social_BlockedUserEntry>(UI_Social_BlockedUserEntry.Template);
        entry.SetData(user);
        entry.onEntryPressed += UI_OnBlockedPlayerEntryPressed;
    }

    /// <summary>
    /// Empties the lists on screen without touching the data of the service, so the next refresh
    /// fills them again.
    /// </summary>
    public void FlushEntries()
    {
        foreach (var header in (ReadOnlySpan<UI_AccordionHeader>)
            [friendRequestsHeader, friendsHeader, recentPlayersHeader, blockedPlayersHeader])
            header.ClearHeaderContents();
    }

    /// <summary>
    /// Serves as the failure callback of most service calls. The code it receives is itself the id
    /// of the text to show, so no translation from code to text is needed.
    /// </summary>
    public void HandleErrorCode(int locID) =>
        textAlertService.ShowTextAlert(locID, AlertSeconds, _height: 0, Color.Parse("#FF0000"));

    public void ShowInputBlocker() => inputBlocker.Show();

    public void HideInputBlocker() => inputBlocker.Hide();

    /// <summary>
    /// Unlike the request by id, this one reports both success and refusal in the popup where the
    /// name was typed, not through HandleErrorCode.
    /// </summary>
    public void UI_TryAddFriendByDisplayName(string name)
    {
        var popup = UIPanelService.GetPanel<PNL_AddFriendPopup>();
        // Read before the request is sent, so that the later check has the earlier friends to
        // compare with. Read in the callback, the ids could already include the new friend.
        var previousFriendIds = socialsService.ConfirmedFriendIds;
        RunAndCloseSidePanel(() => socialsService.SendFriendRequestByName(name, () =>
        {
            RefreshFriendsList();
            ReportSuccess().Forget();
        }, popup.ShowRequestRefused));

        // If the other player has already sent a request, both are friends now.
        async Task ReportSuccess() =>
            popup.ShowSuccess(await socialsService.RefreshAndCheckForNewFriend(previousFriendIds)
                ? LocIDs.Social_NowFriends
                : LocIDs.Social_RequestSent);
    }

    public void UI_TryAddFriendByID(string id) =>
        RunAndCloseSidePanel(() => socialsService.SendFriendRequestByID(id, RefreshFriendsList, HandleErrorCode));

    public void UI_TryRemoveFriend(IFriend friend) => RunAndCloseSidePanel(() =>
    {
        // Recorded before the removal, because the callback RefreshFriendsList also rebuilds the
        // recent players and can then list the former friend there.
        socialsService.RecordInteractionWithUser(friend.Id, friend.DisplayName);
        socialsService.RemoveFriend(friend, RefreshFriendsList, HandleErrorCode);
    });

    public void UI_TryChallengeFriend(IFriend friend) => RunAndCloseSidePanel(() =>
    {
        // Without a Korvu and a deck no challenge is sent, but the side panel still closes.
        if (Menu.RequireKorvuAndDeck())
            socialsService.ChallengeFriend(friend, _onFail: ShowChallengeError);
    });

    public void UI_TryChallengeRecent(RecentUsers.RecentUser user) => RunAndCloseSidePanel(() =>
    {
        if (Menu.RequireKorvuAndDeck())
            socialsService.ChallengeRecent(user, _onFail: ShowChallengeError);
    });

    /// <summary>
    /// Blocking can take a player out of the friends, the requests and the recent players, so
    /// success calls for a full Resync.
    /// </summary>
    public void UI_TryBlockRecentUser(RecentUsers.RecentUser user) =>
        RunAndCloseSidePanel(() => socialsService.BlockUser(user, Resync, HandleErrorCode));

    public void UI_TryUnblockUser(BlockedUsers.BlockedUser user) =>
        RunAndCloseSidePanel(() => socialsService.UnblockUser(user, Resync, HandleErrorCode));

    /// <summary>
    /// The request stays in the list until the service reports success, and LoadNewFriend then
    /// rebuilds the lists. After a failure the entry remains and an alert appears.
    /// </summary>
    public void UI_AcceptFriendRequest(IFriend friend, UI_Social_FriendRequestEntry entry)
    {
        EventManager.Fire(this, new Au_In());
        RunAndCloseSidePanel(() => socialsService.AcceptFriendRequest(friend, LoadNewFriend, HandleErrorCode));
    }

    public void UI_DeclineFriendRequest(IFriend friend, UI_Social_FriendRequestEntry entry)
    {
        EventManager.Fire(this, new Au_In());
        RunAndCloseSidePanel(() => socialsService.DeclineFriendRequest(friend, Resync, HandleErrorCode));
    }

    public void UI_OnFriendEntryPressed(IPlayerEntry entry) => OpenSidePanel(SocialSidePanelState.Friends, entry);

    public void UI_OnRecentPlayerEntryPressed(IPlayerEntry entry) =>
        OpenSidePanel(SocialSidePanelState.Recents, entry);

    public void UI_OnBlockedPlayerEntryPressed(IPlayerEntry entry) =>
        OpenSidePanel(SocialSidePanelState.Blocked, entry);

    public void UI_OnBackgroundPress() => FSM_Hub.FSM.ChangeState("MainMenu");

    public void UI_OnAddFriendButtonPress()
    {
        EventManager.Fire(this, new Au_In());
        UIPanelService.GetPanel(Hub_UIPanelIds.Social_AddFriendPopup).ShowPopup();
        sidePanel.CloseSidePanel();
    }

    public void UI_OnShareIconPressed() => CopyFriendLink(height: 0).Forget();

    /// <summary>
    /// Opening or closing a list moves the entries below it, which would leave the side panel
    /// pointing at the wrong place. The header raises its event before it changes its own state.
    /// </summary>
    public void UI_OnHeaderPressed(UI_AccordionHeader header) => sidePanel.CloseSidePanel();

    // After scrolling, the arrow of the side panel would no longer point at the selected player.
    public void UI_OnScrollValueChange() => sidePanel.CloseSidePanel();

    public void UI_UserRefreshTriggered() => socialsService.UserTriggeredRefreshFriendsList();

    /// <summary>
    /// Subscribes by adding handlers, so running it a second time would make each event call its
    /// handler twice.
    /// </summary>
    protected override void OnInit()
    {
        socialsService = Service.Get<SocialsService>();
        UIPanelService.GetPanel<PNL_AddFriendPopup>().OnAddFriendAdded += UI_TryAddFriendByDisplayName;
        foreach (var header in (ReadOnlySpan<UI_AccordionHeader>)
            [friendRequestsHeader, friendsHeader, recentPlayersHeader, blockedPlayersHeader])
            header.onHeaderPressed += UI_OnHeaderPressed;
        sidePanel.onAddFriendButtonPress += UI_TryAddFriendByID;
        sidePanel.onRemoveFriendButtonPress += UI_TryRemoveFriend;
        sidePanel.onChallengeFriendButtonPress += UI_TryChallengeFriend;
        sidePanel.onChallengeRecentButtonPress += UI_TryChallengeRecent;
        sidePanel.onBlockRecentUserButtonPress += UI_TryBlockRecentUser;
        sidePanel.onUnblockButtonPress += UI_TryUnblockUser;
        socialsService.OnRefreshFriendsList += RefreshFriendsList;
        socialsService.OnRefreshBlockedList += RefreshBlockList;
        socialsService.OnRefreshRecentPlayers += RefreshRecentsList;
        socialsService.OnSync += Resync;
        socialsService.OnServerBusy += ShowInputBlocker;
        socialsService.OnServerIdle += HideInputBlocker;
        // Called after the subscriptions to the service, so that busy, idle and refresh events
        // raised by this sync already reach the panel.
        socialsService.SyncSocials();
        socialsList.OnUserRefreshTriggered += UI_UserRefreshTriggered;
        socialsList.OnScrolled += UI_OnScrollValueChange;
    }

    protected override void OnTurnOn()
    {
        EventManager.Fire(this, new Au_SocialPanelUp());
        SetPlayerName(GetPlayerName());
        // Hidden without an animation, so that a side panel left open on the last visit is not
        // seen closing.
        sidePanel.HideSidePanelInstant();
        // Refresh events that arrived while the panel was off were skipped, so the lists may be
        // out of date here.
        Resync();
    }

    protected override void OnTurnOff() => EventManager.Fire(this, new Au_Out());

    void OpenSidePanel(SocialSidePanelState state, IPlayerEntry entry)
    {
        // If the lists scrolled on, the side panel would close again.
        socialsList.Stop();
        sidePanel.OpenSidePanel(state, entry);
    }

    void LoadNewFriend()
    {
        // Shows the result at once from the data at hand, without waiting for the server call
        // below.
        Resync();
        // Load the friend's status and Korvu from the server, because friend requests do not contain them.
        socialsService.RefreshFriendsList().Forget();
    }

    void CloseSidePanel() => sidePanel.CloseSidePanel();

    void ShowChallengeError(int locID)
    {
        // The popup of the challenge already says that the challenged player is busy.
        if (locID != LocIDs.Social_Busy)
            HandleErrorCode(locID);
    }

    PNL_MainMenu Menu => UIPanelService.GetPanel<PNL_MainMenu>();

    /// <summary>
    /// Closes the side panel without waiting for the server: the action starts a service call, and
    /// its callbacks may run after the closing. An exception from the action would leave the side
    /// panel open.
    /// </summary>
    void RunAndCloseSidePanel(Action action)
    {
        action();
        sidePanel.CloseSidePanel();
    }
}
