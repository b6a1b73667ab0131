using Korvu.Engine.Tweens;
using Korvu.Game.Creatures.Portraits;
using Korvu.Game.Screens.Popups;
using Quorvell.Server;
using static Korvu.Game.Screens.Social.SocialSidePanelState;

namespace Korvu.Game.Screens.Social;

/// <summary>Shows the selected player, with buttons such as "Challenge" and "Block".</summary>
public sealed class UI_Social_SidePanel : Component
{
    static readonly Pose Greeting = Pose.Greeting.WithWholeBody();

    const float OpenPosX = -36, ArrowInset = 34, MinArrowY = 60, MaxArrowY = 860;

    Button challengeButton = null!, blockButton = null!, addFriendButton = null!,
        removeFriendButton = null!, unblockButton = null!;
    UILocLabelTextMesh selectedName = null!, selectedState = null!;
    KorvuPicture selectedCreature = null!, ownCreature = null!;
    Painting unknownCreature = null!;
    RectTransform pointerRectTransform = null!;

    /// <summary>The selected entry, to which the arrow points.</summary>
    IPlayerEntry? caller;

    /// <summary>Whether the panel is open. If not, the player's own creature is visible instead.</summary>
    bool panelOpen
    {
        get;
        set
        {
            field = value;
            ownCreature.Object.SetActive(!value);
        }
    }

    public float transitionAnimationTime { get; init; } = 0.25f;

    public event Action<IFriend>? onChallengeFriendButtonPress, onRemoveFriendButtonPress;
    public event Action<RecentUsers.RecentUser>? onChallengeRecentButtonPress, onBlockRecentUserButtonPress;
    public event Action<string>? onAddFriendButtonPress;
    public event Action<BlockedUsers.BlockedUser>? onUnblockButtonPress;

    internal static UI_Social_SidePanel AddTo(SceneObject parent)
    {
        var ownCreature = parent.AddKorvu();
        ownCreature.Area.Place(new(1, 0), new(-20, 70), new(500, 640), new(1, 0));
        var area = parent.AddArea("Guest");
        area.Place(new(1, 0), new(-36, 0), new(500, 1000), new(1, 0));
        return area.Object.Add<UI_Social_SidePanel>(panel =>
        {
            var arrow = area.Object.AddIcon("plain-arrow");
            (arrow.Color, arrow.Object.LocalAngles) = (Palette.Honey, new(0, 0, -90));
            panel.pointerRectTransform = arrow.Area.Place(default, default, new(56), new(0.5f));
            (panel.ownCreature, panel.selectedCreature) = (ownCreature, area.Object.AddKorvu());
            panel.unknownCreature = area.Object.AddPainting(FriendAppearance.StrangerSilhouette, "Stranger");
            panel.unknownCreature.IsRaycastTarget = false;
            var mark = panel.unknownCreature.Object.AddIcon("paw-print");
            mark.Color = Color.White.WithAlpha(0.45f);
            mark.Area.Place(new(0.5f, 1), new(0, -90), new(190), new(0.5f, 1));
            foreach (var figure in (ReadOnlySpan<RectTransform>)[panel.selectedCreature.Area,
                panel.unknownCreature.Area])
                figure.Place(new(0.5f, 0), new(0, 200), new(540, 590), new(0.5f, 0));
            // The ropes are long enough to reach the top of a tall screen.
            var board = area.Object.AddHangingBoard(Palette.Honey, ropeLength: 600);
            board.Area.Place(new(0.5f, 1), new(0, -70), new(488, 132), new(0.5f, 1));
            panel.selectedName = board.Object.AddText("", TextStyle.Title with { Size = 46 });
            panel.selectedName.Area.Fill(24, 54, 24, 8);
            panel.selectedState = board.Object.AddLabel(0, TextStyle.Caption);
            panel.selectedState.Area.Fill(24, 10, 24, 76);
            panel.removeFriendButton = board.Object.AddIconButton("broken-heart", Tone.Plum, panel.RemoveFriend);
            panel.removeFriendButton.Area.Place(new(1, 0), new(-40, -6), new(76, 86), new(0.5f));
            panel.challengeButton = area.Object.AddMainButton(LocIDs.Social_Challenge, "fist", panel.Challenge);
            panel.challengeButton.Area.Place(new(0.5f, 0), new(0, 44), new(484, 150), new(0.5f, 0));
            panel.addFriendButton = AddSideButton(LocIDs.Social_AddFriend, Tone.Green, 128, panel.AddFriend);
            panel.blockButton = AddSideButton(LocIDs.Social_Block, Tone.Red, 16, panel.Block);
            panel.unblockButton = AddSideButton(LocIDs.Social_Unblock, Tone.Green, 72, panel.Unblock);
            area.Object.SetActive(false);

            Button AddSideButton(LocID text, Tone tone, float bottom, Action onClick)
            {
                var button = area.Object.AddButton(text, tone, onClick);
                button.Area.Place(new(0.5f, 0), new(0, bottom), new(440, 100), new(0.5f, 0));
                return button;
            }
        });
    }

    public void OpenSidePanel(SocialSidePanelState state, IPlayerEntry entry)
    {
        if (panelOpen && entry == caller)
        {
            CloseSidePanel();
            return;
        }
        caller = entry;
        HideAllButtons();
        foreach (var button in (ReadOnlySpan<Button>)(state switch
        {
            Blocked => [unblockButton],
            Recents => [addFriendButton, blockButton],
            Friends => [challengeButton, removeFriendButton],
            _ => [],
        }))
            ShowButton(button);
        ShowPlayer(entry);
        if (!panelOpen)
        {
            Object.SetActive(true);
            this.Area.AnchoredPosition = new(GetHiddenPosX(), 0);
        }
        pointerRectTransform.AnchoredPosition = new(GetTargetX(), GetTargetY());
        panelOpen = true;
        Slide(GetOpenPosX());
    }

    /// <summary>
    /// Called for each friend when the list of friends is rebuilt. If the friend is selected, the panel shows the
    /// friend's new state.
    /// </summary>
    public void RefreshIfSelected(IPlayerEntry entry)
    {
        if (!panelOpen || caller?.GetType() != entry.GetType() || caller.GetID() != entry.GetID())
            return;
        caller = entry;
        ShowPlayer(entry);
    }

    public void CloseSidePanel()
    {
        if (!panelOpen)
            return;
        panelOpen = false;
        Slide(GetHiddenPosX()).Then(() => Object.SetActive(panelOpen));
    }

    public void HideSidePanelInstant()
    {
        panelOpen = false;
        ownCreature.Show(KorvuService.instance.PlayerAppearance, Greeting);
        Object.KillTweens();
        Object.SetActive(false);
    }

    public void HideAllButtons()
    {
        foreach (var button in (ReadOnlySpan<Button>)
            [challengeButton, blockButton, addFriendButton, removeFriendButton, unblockButton])
            button.Object.SetActive(false);
    }

    public void ShowButton(Button button) => button.Object.SetActive(true);

    /// <summary>A friend can be challenged only while the friend is in the menus.</summary>
    public void CheckChallengeButtonEnabled(IPlayerEntry entry) =>
        challengeButton.IsInteractable = entry is not UI_Social_FriendEntry { data: { } friend }
            || friend.GameState == FriendGameState.InMenus;

    /// <summary>The vertical position of the arrow, level with the selected entry.</summary>
    public float GetTargetY()
    {
        var entry = caller!.GetRectTransform();
        var y = this.Area.ScreenToLocal(entry.LocalToScreen(entry.Rect.Center))?.Y ?? 0;
        return Math.Clamp(y, MinArrowY, MaxArrowY) - this.Area.Rect.Min.Y;
    }

    /// <summary>The horizontal position of the arrow, near the right edge of the selected entry.</summary>
    float GetTargetX()
    {
        var entry = caller!.GetRectTransform();
        var edge =
            this.Area.ScreenToLocal(entry.LocalToScreen(new(entry.Rect.Max.X - ArrowInset, entry.Rect.Center.Y)))?.X
            ?? 0;
        return edge - this.Area.Rect.Min.X + this.Area.AnchoredPosition.X - GetOpenPosX();
    }

    public float GetHiddenPosX() => this.Area.Size.X + 400;

    public float GetOpenPosX() => OpenPosX;

    Tween Slide(float x)
    {
        Object.KillTweens();
        return this.Area.MoveAnchoredTo(new(x, 0), transitionAnimationTime).WithEase(Ease.OutBack);
    }

    void ShowPlayer(IPlayerEntry entry)
    {
        CheckChallengeButtonEnabled(entry);
        selectedName.SetTextDirectly(entry.GetDisplayName());
        var friend = (entry as UI_Social_FriendEntry)?.data;
        selectedCreature.Object.SetActive(friend is not null);
        unknownCreature.Object.SetActive(friend is null);
        selectedState.Set(0);
        if (friend is null)
            return;
        var (text, _, pose) = FriendAppearance.GetStateAppearance(friend.GameState);
        selectedState.Set(text);
        selectedCreature.Show(FriendAppearance.GetKorvuLook(friend), pose.WithWholeBody());
    }

    void Challenge()
    {
        switch (caller)
        {
            case UI_Social_FriendEntry friend: onChallengeFriendButtonPress?.Invoke(friend.data); break;
            case UI_Social_RecentUserEntry recent: onChallengeRecentButtonPress?.Invoke(recent.data); break;
            default: Log.Error("Challenge button pressed on a caller that isn't of type IFriend or RecentUser"); break;
        }
    }

    void AddFriend() => onAddFriendButtonPress?.Invoke(caller!.GetID());

    void Block() => Confirm(LocIDs.Social_Warning_BlockUserTitle, LocIDs.Social_Warning_BlockUser, () =>
    {
        if (caller is UI_Social_RecentUserEntry recent)
            onBlockRecentUserButtonPress?.Invoke(recent.data);
        else
            Log.Error("UI_Social_SidePanel: onBlockButtonPressed called with an invalid caller");
    });

    void RemoveFriend() => Confirm(LocIDs.Social_Warning_RemoveFriendTitle, LocIDs.Social_Warning_RemoveFriend, () =>
    {
        if (caller is UI_Social_FriendEntry friend)
            onRemoveFriendButtonPress?.Invoke(friend.data);
        else
            Log.Error("UI_Social_SidePanle: A UI_Social_PlayerEntryBase button open on the side panel as a friend "
                + "button must derive from UI_Social_PlayerEntryBase<IFriend>");
    });

    void Unblock()
    {
        if (caller is UI_Social_BlockedUserEntry blocked)
            onUnblockButtonPress?.Invoke(blocked.data);
        else
            Log.Error("UI_Social_SidePanle: A UI_Social_PlayerEntryBase button open on the side panel as a blocked "
                + "button must derive from UI_Social_PlayerEntryBase<BlockedUsers.BlockedUser>");
    }

    void Confirm(int title, int body, Action onConfirmed) =>
        Service.Get<UIPanelService>().GetPopup<PNL_YesNoPopup>(General_UIPanelIds.YesNo)
            .Show(title, body, onConfirmed, bodySubstrings: [caller!.GetDisplayName()]).Forget();
}
