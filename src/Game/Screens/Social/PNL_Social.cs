using Korvu.Audio;
using Korvu.Engine.Canvases;
using Korvu.Engine.Inputs;
using Korvu.Game.Backend;
using Korvu.Game.Collection;
using Korvu.Game.Screens.FrontEnd;
using Korvu.Game.UI;
using Korvu.Game.UI.Alerts;
using Korvu.Game.UI.Labels;
using Korvu.Game.UI.Materials;
using Korvu.Game.UI.Widgets;
using Quorvell.Events;
using Quorvell.GameFramework;
using Quorvell.Server;

namespace Korvu.Game.Screens.Social;

/// <summary>The house of the player's friends. Its beams are the lists, its windows the friends.</summary>
public sealed class PNL_Social : UIPanel
{
    const float AlertTime = 2;

    UI_AccordionHeader friendRequestsHeader = null!, friendsHeader = null!, recentPlayersHeader = null!, blockedPlayersHeader = null!;
    UILocLabelTextMesh playerName = null!;
    UI_Social_SidePanel sidePanel = null!;
    UI_Social_LoadingInputBlocker inputBlocker = null!;
    UI_Social_SocialList_ScrollRect socialsList = null!;
    SocialsService socialsService = null!;

    public static UIPanelReference Template => UIPanelReference.Of<PNL_Social>(Hub_UIPanelIds.Social, static panel =>
    {
        // The menu stays active behind it.
        panel.Object.Add<FocusScope>();
        var sky = panel.Object.AddPainting(new Drawn(PaintTown), "Town");
        sky.Area.Fill(-400, -100, -400, -100);
        sky.Object.Add<Button>().OnClick += panel.CloseGuest;

        var wall = panel.Object.AddPlanks(Dyes.Slate);
        wall.Area.Between(Vector2.Zero, new(0, 1), 34, -40, -1336, 150);
        var list = panel.Object.AddArea("Lists");
        list.Between(Vector2.Zero, new(0, 1), 34, 0, -1336, 204);
        list.Object.Add<Image>(static image => image.Color = Color.Clear);
        list.Object.Add<ClipRect>();
        var content = list.Object.AddArea("Content");
        content.Between(new(0, 1), Vector2.One);
        content.Pivot = new(0.5f, 1);
        content.Object.Add<StackLayout>(static stack => (stack.FitsContent, stack.Spacing, stack.Padding) = (true, new(8), new(20, 20, 20, 6)));
        var pull = list.Object.AddIcon("cycle");
        pull.Area.At(new(0.5f, 1), new(0, 80), new(64), new(0.5f));
        panel.socialsList = list.Object.Add<UI_Social_SocialList_ScrollRect>(scroll => (scroll.Content, scroll.refreshIconRectTransform) = (content, pull.Area));
        panel.friendRequestsHeader = Add(LocIDs.Social_FriendRequestsHeader, LocIDs.None, Dyes.Rose, new(594, 92), true, hideIfEmpty: true);
        panel.friendsHeader = Add(LocIDs.Social_FriendsHeader, LocIDs.Social_NoFriends, Dyes.Orange, new(292, 254), true);
        panel.friendsHeader.AddEmptyFloor(panel.UI_OnAddFriendButtonPress);
        panel.recentPlayersHeader = Add(LocIDs.Social_RecentPlayersHeader, LocIDs.Social_NoRecents, Dyes.Blue, new(394, 84), false);
        panel.blockedPlayersHeader = Add(LocIDs.Social_BlockedPlayersHeader, LocIDs.Social_NoBlocked, Dyes.Violet, new(394, 84), false);

        var roof = panel.Object.AddRoof(Dyes.Blue);
        roof.Area.Between(new(0, 1), new(0, 1), -60, -204, -1400, 112);
        var back = panel.Object.AddIconButton("return-arrow", Tone.Plum, panel.UI_OnBackgroundPress).On(Key.Escape);
        back.Area.At(new(0, 1), new(24, -16), back.Area.SizeDelta);
        var title = panel.Object.AddBoard(Dyes.Lacquer, hasRivets: true);
        title.Area.At(new(0, 1), new(140, -16), new(280, 92));
        title.Object.AddLabel(LocIDs.Social_Title, TypeStyle.Title).Area.Fill(30, 4, 30, 4);
        var own = panel.Object.AddBoard(Dyes.Plum);
        own.Area.At(new(0, 1), new(436, -26), new(310, 72));
        panel.playerName = own.Object.AddText("", TypeStyle.Caption);
        panel.playerName.Area.Fill(20, 4, 20, 4);
        var share = panel.Object.AddButton(LocIDs.Social_TapToShare, Tone.Blue, panel.UI_OnShareIconPressed);
        share.Area.At(new(0, 1), new(764, -20), new(350, 88));
        var add = panel.Object.AddButton(LocIDs.Social_AddFriend, Tone.Green, panel.UI_OnAddFriendButtonPress);
        add.Area.At(new(0, 1), new(1128, -20), new(262, 88));

        panel.sidePanel = UI_Social_SidePanel.AddTo(panel.Object);
        panel.inputBlocker = UI_Social_LoadingInputBlocker.AddTo(panel.Object);
        panel.Object.Add<UIPanelTweenAnimator>(static animator => (animator.OnOpen, animator.OnClose) = (new(Motions.FadeIn), new(Motions.FadeOut)));

        UI_AccordionHeader Add(LocID title, LocID empty, Color flag, Vector2 cell, bool isOpen, bool hideIfEmpty = false) =>
            UI_AccordionHeader.AddTo(content.Object, title, empty, flag, cell, isOpen, hideIfEmpty);
    }) with { NeedsPlayer = true };

    static TextAlertService textAlertService => Service.Get<TextAlertService>();

    /// <summary>Copies the link that makes friends, and says so only where there was one.</summary>
    public static async Task ShareLink(float height)
    {
        if (await Service.Get<SocialsService>().CopyPlayerFriendDeepLinkToClipboard())
            textAlertService.ShowTextAlert(LocIDs.Social_LinkedCopied, AlertTime, height);
        else
            textAlertService.ShowTextAlert(LocIDs.Social_ErrorMessage_RequestFailed, AlertTime, height, Color.Parse("#FF0000"));
    }

    public string GetPlayerName() => ServerService.User.UserData.DisplayName;

    public void SetPlayerName(string name) => playerName.SetTextDirectly(name);

    public void Resync()
    {
        RefreshFriendsList();
        RefreshBlockList();
    }

    public void RefreshFriendsList()
    {
        if (!Object.IsActiveSelf)
            return;
        friendRequestsHeader.ClearHeaderContents();
        friendsHeader.ClearHeaderContents();
        var (friends, online) = (0, 0);
        foreach (var friend in ServerService.User.Friends)
        {
            if (socialsService.BlockList.ContainsUser(friend.Id))
                continue;
            if (friend.Status == FriendStatus.ConfirmedFriend)
            {
                friends++;
                online += friend.GameState == FriendGameState.Offline ? 0 : 1;
                AddNewFriendEntry(friend);
            }
            else if (friend.Status is FriendStatus.RequestPending or FriendStatus.RequestReceived)
                AddNewFriendRequestEntry(friend);
        }
        friendsHeader.SetLabelSubstrings($"{friends}", $"{online}");
        RefreshRecentsList();
    }

    public void RefreshBlockList()
    {
        if (!Object.IsActiveSelf)
            return;
        blockedPlayersHeader.ClearHeaderContents();
        foreach (var user in socialsService.BlockList.blockList)
            AddNewBlockedPlayerEntry(user);
        RefreshRecentsList();
    }

    public void RefreshRecentsList()
    {
        if (!Object.IsActiveSelf)
            return;
        recentPlayersHeader.ClearHeaderContents();
        foreach (var user in socialsService.RecentUsersList.recentUsers.AsEnumerable().Reverse())
            if (!socialsService.BlockList.ContainsUser(user.userID) && !ServerService.User.Friends.Exists(friend => friend.Id == user.userID))
                AddNewRecentPlayerEntry(user);
    }

    public void AddNewFriendEntry(IFriend friend)
    {
        var entry = friendsHeader.AddNew<UI_Social_FriendEntry>(UI_Social_FriendEntry.Template);
        entry.SetData(friend);
        entry.onEntryPressed += UI_OnFriendEntryPressed;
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

    public void FlushEntries()
    {
        foreach (var header in (ReadOnlySpan<UI_AccordionHeader>)[friendRequestsHeader, friendsHeader, recentPlayersHeader, blockedPlayersHeader])
            header.ClearHeaderContents();
    }

    public void HandleErrorCode(int locID) => textAlertService.ShowTextAlert(locID, AlertTime, 0, Color.Parse("#FF0000"));

    public void ShowInputBlocker() => inputBlocker.Show();

    public void HideInputBlocker() => inputBlocker.Hide();

    public void UI_TryAddFriendByDisplayName(string name) =>
        ThenClose(() => socialsService.SendFriendRequestByName(name, RefreshFriendsList, HandleErrorCode));

    public void UI_TryAddFriendByID(string id) => ThenClose(() => socialsService.SendFriendRequestByID(id, RefreshFriendsList, HandleErrorCode));

    public void UI_TryRemoveFriend(IFriend friend) => ThenClose(() =>
    {
        socialsService.RecordInteractionWithUser(friend.Id, friend.DisplayName);
        socialsService.RemoveFriend(friend, RefreshFriendsList, HandleErrorCode);
    });

    public void UI_TryChallengeFriend(IFriend friend) => ThenClose(() => socialsService.ChallengeFriend(friend, null, HandleErrorCode));

    public void UI_TryChallengeRecent(RecentUsers.RecentUser user) => ThenClose(() => socialsService.ChallengeRecent(user, null, HandleErrorCode));

    public void UI_TryBlockRecentUser(RecentUsers.RecentUser user) => ThenClose(() => socialsService.BlockUser(user, Resync, HandleErrorCode));

    public void UI_TryUnblockUser(BlockedUsers.BlockedUser user) => ThenClose(() => socialsService.UnblockUser(user, Resync, HandleErrorCode));

    public void UI_AcceptFriendRequest(IFriend friend, UI_Social_FriendRequestEntry entry)
    {
        EventManager.Fire(this, new Au_In());
        ThenClose(() => socialsService.AcceptFriendRequest(friend, Resync, HandleErrorCode));
    }

    public void UI_DeclineFriendRequest(IFriend friend, UI_Social_FriendRequestEntry entry)
    {
        EventManager.Fire(this, new Au_In());
        ThenClose(() => socialsService.DeclineFriendRequest(friend, Resync, HandleErrorCode));
    }

    public void UI_OnFriendEntryPressed(IPlayerEntry entry) => sidePanel.OpenSidePanel(SocialSidePanelState.Friends, entry);

    public void UI_OnRecentPlayerEntryPressed(IPlayerEntry entry) => sidePanel.OpenSidePanel(SocialSidePanelState.Recents, entry);

    public void UI_OnBlockedPlayerEntryPressed(IPlayerEntry entry) => sidePanel.OpenSidePanel(SocialSidePanelState.Blocked, entry);

    public void UI_OnBackgroundPress() => FSM_Hub.FSM.ChangeState("MainMenu");

    public void UI_OnAddFriendButtonPress()
    {
        EventManager.Fire(this, new Au_In());
        UIPanelService.GetPanel(Hub_UIPanelIds.Social_AddFriendPopup).ShowPopup();
        sidePanel.CloseSidePanel();
    }

    public void UI_OnShareIconPressed() => ShareLink(0).Forget();

    public void UI_OnHeaderPressed(UI_AccordionHeader header) => sidePanel.CloseSidePanel();

    public void UI_UserRefreshTriggered() => socialsService.UserTriggeredRefreshFriendsList();

    protected override void OnInit()
    {
        socialsService = Service.Get<SocialsService>();
        UIPanelService.GetPanel<PNL_AddFriendPopup>().OnAddFriendAdded += UI_TryAddFriendByDisplayName;
        foreach (var header in (ReadOnlySpan<UI_AccordionHeader>)[friendRequestsHeader, friendsHeader, recentPlayersHeader, blockedPlayersHeader])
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
        socialsService.SyncSocials();
        socialsList.OnUserRefreshTriggered += UI_UserRefreshTriggered;
    }

    protected override void OnTurnOn()
    {
        EventManager.Fire(this, new Au_SocialPanelUp());
        SetPlayerName(GetPlayerName());
        sidePanel.HideSidePanelInstant();
        // While nobody looks, the lists stay as they were.
        Resync();
    }

    protected override void OnTurnOff() => EventManager.Fire(this, new Au_Out());

    void CloseGuest() => sidePanel.CloseSidePanel();

    void ThenClose(Action act)
    {
        act();
        sidePanel.CloseSidePanel();
    }

    static void PaintTown(SkiaSharp.SKCanvas canvas, SkiaSharp.SKRect area)
    {
        using var sky = Craft.Round(area, 0);
        canvas.Fill(sky, Craft.Of("#3F92F0"), Craft.Of("#D4F0FF"));
        canvas.Glow(area.Right - 700, area.Top + 420, 520, SkiaSharp.SKColors.White, 0.6f);
        foreach (var (x, y, size, tint) in (ReadOnlySpan<(float, float, float, string)>)[(820, 560, 300, "#A8C4F0"), (560, 600, 380, "#B8C8EE"), (430, 640, 220, "#C8D0EE")])
            canvas.Icon("pagoda", new(area.Right - x, area.Top + y), size, Craft.Of(tint));
        using var hill = Brush.Path(path => path.AddOval(new(area.Right - 1500, area.Bottom - 330, area.Right + 300, area.Bottom + 700)));
        canvas.Fill(hill, Craft.Of("#9CDC72"), Craft.Of("#4FA45E"));
        var chance = new Random(2);
        for (var i = 0; i < 40; i++)
        {
            using var flower = Craft.Circle(area.Right - 400 - chance.Next(640), area.Bottom - 100 - chance.Next(170), 5 + chance.Next(5));
            canvas.Fill(flower, Craft.Of(i % 2 == 0 ? "#FFFFFF" : "#FFB8D0"));
        }
    }
}
