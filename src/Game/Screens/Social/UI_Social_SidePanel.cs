/*
 * Slides a panel in for the entry that was selected in the lists. AddTo builds it hidden;
 * OpenSidePanel picks the buttons for the entry's list, fills in the player and starts the slide.
 * The entry is kept in caller, which the button handlers read to raise the events, and the
 * listeners do the actual work. The panel and the player's own picture take turns, which the
 * setter of panelOpen sees to. After a rebuild of the lists, RefreshIfSelected must be given the
 * new entries, or caller keeps pointing at an old one.
 */
using Korvu.Engine.Tweens;
using Korvu.Game.Creatures.Portraits;
using Korvu.Game.Screens.Popups;
using Quorvell.Server;
using static Korvu.Game.Screens.Social.SocialSidePanelState;

namespace Korvu.Game.Screens.Social;

/// <summary>Shows the selected player, with buttons such as "Challenge" and "Block".</summary>
public sealed class UI_Social_SidePanel : Component
{
    static readonly Pose WholeBodyGreeting = Pose.Greeting.WithWholeBodyInView();

    /// <summary>
    /// The arrow points ArrowInset left of the entry's right edge. MinArrowY and MaxArrowY bound
    /// its height in the panel's local coordinates, so it stays beside the panel for entries
    /// further up or down.
    /// </summary>
    const float OpenPosX = -36, ArrowInset = 34, MinArrowY = 60, MaxArrowY = 860;

    Button challengeButton = null!, blockButton = null!, addFriendButton = null!,
        removeFriendButton = null!, unblockButton = null!;
    UILocLabelTextMesh nameLabel = null!, stateLabel = null!;
    KorvuPicture selectedKorvu = null!, ownKorvu = null!;
    ArtworkImage strangerSilhouette = null!;
    RectTransform pointerRectTransform = null!;

    /// <summary>The entry of the selected player.</summary>
    IPlayerEntry? caller;

    bool panelOpen
    {
        get;
        set
        {
            field = value;
            ownKorvu.Object.SetActive(!value);
        }
    }

    public float transitionAnimationTime { get; init; } = 0.25f;

    public event Action<IFriend>? onChallengeFriendButtonPress, onRemoveFriendButtonPress;
    public event Action<RecentUsers.RecentUser>? onChallengeRecentButtonPress, onBlockRecentUserButtonPress;
    public event Action<string>? onAddFriendButtonPress;
    public event Action<BlockedUsers.BlockedUser>? onUnblockButtonPress;

    internal static UI_Social_SidePanel AddTo(SceneObject parent)
    {
        // The own picture hangs on the parent, outside the panel's area, so it can show while that
        // area is inactive.
        var ownKorvu = parent.AddKorvu();
        ownKorvu.Area.Place(new(1, 0), new(-20, 70), new(500, 640), pivot: new(1, 0));
        var area = parent.AddArea("Guest");
        area.Place(new(1, 0), new(-36, 0), new(500, 1000), pivot: new(1, 0));
        return area.Object.Add<UI_Social_SidePanel>(panel =>
        {
            var arrow = area.Object.AddIcon("plain-arrow");
            (arrow.Color, arrow.Object.LocalAngles) = (Palette.Honey, new(0, 0, -90));
            panel.pointerRectTransform = arrow.Area.Place(default, default, new(56), pivot: new(0.5f));
            (panel.ownKorvu, panel.selectedKorvu) = (ownKorvu, area.Object.AddKorvu());
            panel.strangerSilhouette = area.Object.AddPainting(FriendAppearance.StrangerSilhouette, "Stranger");
            panel.strangerSilhouette.IsRaycastTarget = false;
            var pawIcon = panel.strangerSilhouette.Object.AddIcon("paw-print");
            pawIcon.Color = Color.White.WithAlpha(0.45f);
            pawIcon.Area.Place(new(0.5f, 1), new(0, -90), new(190), pivot: new(0.5f, 1));
            foreach (var pictureArea in (ReadOnlySpan<RectTransform>)[panel.selectedKorvu.Area,
                panel.strangerSilhouette.Area])
                pictureArea.Place(new(0.5f, 0), new(0, 200), new(540, 590), pivot: new(0.5f, 0));
            var board = area.Object.AddHangingBoard(Palette.Honey, ropeLength: 600);
            board.Area.Place(new(0.5f, 1), new(0, -70), new(488, 132), pivot: new(0.5f, 1));
            panel.nameLabel = board.Object.AddText("", TextStyle.Title with { Size = 46 });
            panel.nameLabel.Area.Fill(left: 24, bottom: 54, right: 24, top: 8);
            panel.stateLabel = board.Object.AddLabel(LocIDs.Empty_Loc_String, TextStyle.Caption);
            panel.stateLabel.Area.Fill(left: 24, bottom: 10, right: 24, top: 76);
            panel.removeFriendButton = board.Object.AddIconButton("broken-heart", Tone.Plum, panel.RemoveFriend);
            panel.removeFriendButton.Area.Place(new(1, 0), new(-40, -6), new(76, 86), pivot: new(0.5f));
            panel.challengeButton = area.Object.AddMainButton(LocIDs.Social_Challenge, "fist", panel.Challenge);
            panel.challengeButton.Area.Place(new(0.5f, 0), new(0, 44), new(484, 150), pivot: new(0.5f, 0));
            // With a height of 100, these two fill 16 to 116 and 128 to 228. The unblock button
            // stands alone, so 72 centres it in the same span.
            panel.addFriendButton = AddWideButton(LocIDs.Social_AddFriend, Tone.Green, 128, panel.AddFriend);
            panel.blockButton = AddWideButton(LocIDs.Social_Block, Tone.Red, 16, panel.Block);
            panel.unblockButton = AddWideButton(LocIDs.Social_Unblock, Tone.Green, 72, panel.Unblock);
            area.Object.SetActive(false);

            Button AddWideButton(LocID textId, Tone tone, float bottom, Action onClick)
            {
                var button = area.Object.AddButton(textId, tone, onClick);
                button.Area.Place(new(0.5f, 0), new(0, bottom), new(440, 100), pivot: new(0.5f, 0));
                return button;
            }
        });
    }

    public void OpenSidePanel(SocialSidePanelState state, IPlayerEntry entry)
    {
        // Pressing the selected entry again closes the panel. This compares references, so a
        // rebuilt entry counts as the same only after RefreshIfSelected has stored it.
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
        // A closed panel starts from beyond the edge, even if it was still sliding out. An open
        // one stays in place and changes its content.
        if (!panelOpen)
        {
            Object.SetActive(true);
            this.Area.AnchoredPosition = new(GetHiddenPosX(), 0);
        }
        pointerRectTransform.AnchoredPosition = new(GetTargetX(), GetTargetY());
        panelOpen = true;
        Slide(GetOpenPosX());
    }

    /// <summary>When the lists are rebuilt, the selected player gets a new entry.</summary>
    public void RefreshIfSelected(IPlayerEntry entry)
    {
        // The type is compared too, so that an entry of another list with the same ID isn't taken
        // for the selected one. If caller is null, the types differ and the method ends here.
        if (!panelOpen || caller?.GetType() != entry.GetType() || caller.GetID() != entry.GetID())
            return;
        // From now on the buttons send the new entry's data. The arrow and the choice of buttons
        // stay as they are.
        caller = entry;
        ShowPlayer(entry);
    }

    public void CloseSidePanel()
    {
        if (!panelOpen)
            return;
        panelOpen = false;
        // panelOpen is read when the slide ends, not now, so a panel that was opened again in the
        // meantime isn't switched off.
        Slide(GetHiddenPosX()).Then(() => Object.SetActive(panelOpen));
    }

    public void HideSidePanelInstant()
    {
        // The setter brings back the own picture, which is then drawn with the player's current
        // look. Unlike CloseSidePanel, this stops a running slide and hides the panel at once.
        panelOpen = false;
        ownKorvu.Show(KorvuService.instance.CurrentKorvuAppearance, WholeBodyGreeting);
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

    /// <summary>
    /// Only a friend in a state other than InMenus disables the button. An entry of another kind,
    /// or a friend entry without data, leaves it enabled.
    /// </summary>
    public void CheckChallengeButtonEnabled(IPlayerEntry entry) =>
        challengeButton.IsInteractable = entry is not UI_Social_FriendEntry { data: { } friend }
            || friend.GameState == FriendGameState.InMenus;

    /// <summary>
    /// Height of the entry's centre above the panel's lower edge, where the arrow is anchored. If
    /// the point can't be converted, 0 is used, which the clamp raises to 60.
    /// </summary>
    public float GetTargetY()
    {
        var entryArea = caller!.GetRectTransform();
        var y = this.Area.ScreenToLocal(entryArea.LocalToScreen(entryArea.Rect.Center))?.Y ?? 0;
        return Math.Clamp(y, MinArrowY, MaxArrowY) - this.Area.Rect.Min.Y;
    }

    /// <summary>
    /// Gives the arrow's place for the open panel, although it is measured where the panel is now.
    /// For example, a hidden panel at 900 is 936 to the right of the open position -36, so the
    /// entry's local X comes out 936 too small, and 900 - (-36) adds that back.
    /// </summary>
    float GetTargetX()
    {
        var entryArea = caller!.GetRectTransform();
        var target = new Vector2(entryArea.Rect.Max.X - ArrowInset, entryArea.Rect.Center.Y);
        var targetX = this.Area.ScreenToLocal(entryArea.LocalToScreen(target))?.X ?? 0;
        return targetX - this.Area.Rect.Min.X + this.Area.AnchoredPosition.X - GetOpenPosX();
    }

    /// <summary>
    /// The panel is placed by its right edge, so with a width of 500 it goes to 900, and its left
    /// edge lies 400 beyond the parent's right edge.
    /// </summary>
    public float GetHiddenPosX() => this.Area.Size.X + 400;

    public float GetOpenPosX() => OpenPosX;

    /// <summary>
    /// Stops a running slide first, or two tweens would move the panel at once. OutBack runs a
    /// little past the target before it settles.
    /// </summary>
    Tween Slide(float x)
    {
        Object.KillTweens();
        return this.Area.MoveAnchoredPositionTo(new(x, 0), transitionAnimationTime).WithEase(Ease.OutBack);
    }

    /// <summary>
    /// A friend appears as a Korvu in a pose that fits the game state. Other entries have no such
    /// state, so they get the silhouette, and the state line is cleared of what the previous friend
    /// left there.
    /// </summary>
    void ShowPlayer(IPlayerEntry entry)
    {
        CheckChallengeButtonEnabled(entry);
        nameLabel.SetTextDirectly(entry.GetDisplayName());
        var friend = (entry as UI_Social_FriendEntry)?.data;
        selectedKorvu.Object.SetActive(friend is not null);
        strangerSilhouette.Object.SetActive(friend is null);
        stateLabel.Set(LocIDs.Empty_Loc_String);
        if (friend is null)
            return;
        var (textId, _, pose) = FriendAppearance.GetStateAppearance(friend.GameState);
        stateLabel.Set(textId);
        selectedKorvu.Show(FriendAppearance.GetKorvuLook(friend), pose.WithWholeBodyInView());
    }

    void Challenge()
    {
        switch (caller)
        {
            case UI_Social_FriendEntry friendEntry: onChallengeFriendButtonPress?.Invoke(friendEntry.data); break;
            case UI_Social_RecentUserEntry userEntry: onChallengeRecentButtonPress?.Invoke(userEntry.data); break;
            default: Log.Error("Challenge button pressed on a caller that isn't of type IFriend or RecentUser"); break;
        }
    }

    void AddFriend() => onAddFriendButtonPress?.Invoke(caller!.GetID());

    /// <summary>
    /// caller is read when the player confirms, not when the popup opens, so an entry stored by
    /// RefreshIfSelected in between supplies the newer data.
    /// </summary>
    void Block() => Confirm(LocIDs.Social_Warning_BlockUserTitle, LocIDs.Social_Warning_BlockUser, () =>
    {
        if (caller is UI_Social_RecentUserEntry userEntry)
            onBlockRecentUserButtonPress?.Invoke(userEntry.data);
        else
            Log.Error("UI_Social_SidePanel: onBlockButtonPressed called with an invalid caller");
    });

    void RemoveFriend() => Confirm(LocIDs.Social_Warning_RemoveFriendTitle, LocIDs.Social_Warning_RemoveFriend, () =>
    {
        if (caller is UI_Social_FriendEntry friendEntry)
            onRemoveFriendButtonPress?.Invoke(friendEntry.data);
        else
            Log.Error("UI_Social_SidePanle: A UI_Social_PlayerEntryBase button open on the side panel as a friend "
                + "button must derive from UI_Social_PlayerEntryBase<IFriend>");
    });

    void Unblock()
    {
        if (caller is UI_Social_BlockedUserEntry userEntry)
            onUnblockButtonPress?.Invoke(userEntry.data);
        else
            Log.Error("UI_Social_SidePanle: A UI_Social_PlayerEntryBase button open on the side panel as a blocked "
                + "button must derive from UI_Social_PlayerEntryBase<BlockedUsers.BlockedUser>");
    }

    /// <summary>
    /// Puts the selected player's name into the question, so caller must be set before.
    /// </summary>
    void Confirm(int titleId, int bodyId, Action onConfirmed) =>
        Service.Get<UIPanelService>().GetPopup<PNL_YesNoPopup>(General_UIPanelIds.YesNo)
            .Show(titleId, bodyId, onConfirmed, bodySubstrings: [caller!.GetDisplayName()]).Forget();
}
