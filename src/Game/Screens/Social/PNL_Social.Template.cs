/*
 * Builds the objects of the friends page and stores in the panel's fields those that its other
 * code needs. The lists are stacked in a content area that scrolls inside a clipped region, and
 * the painted ground floor hangs below them and scrolls along. Order matters: the scenery and the
 * wall come first, then the lists, the roof with its buttons, and at the end the side panel and
 * the input blocker, which have to lie over the rest.
 */
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.MainMenu;

namespace Korvu.Game.Screens.Social;

public sealed partial class PNL_Social
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_Social>(Hub_UIPanelIds.Social, static panel =>
        {
            // The FocusScope stops the menu behind this panel from reacting to keys.
            panel.Object.Add<FocusScope>();
            var town = panel.Object.AddPainting(new CustomArtwork(PaintTown), "Town");
            // Negative margins let the scenery reach beyond the panel, by 400 at the left and
            // right and by 100 above and below.
            town.Area.Fill(-400, -100, -400, -100);
            town.Object.Add<Button>().OnClick += panel.CloseSidePanel;
            Scenery.AddPetals(panel.Object);

            // The panel looks like a house with a roof, one floor for each list, and a ground floor.
            var wall = panel.Object.AddPlanks(Palette.Slate);
            // The margins are left, bottom, right and top. With both anchors at the left edge, the
            // wall spans x = 34 to 1336, whatever the screen width.
            wall.Area.SetAnchorsAndMargins(Vector2.Zero, new(0, 1), 34, -40, -1336, 150);
            var lists = panel.Object.AddArea("Lists");
            // Starts 204 below the top, where the roof ends, so that scrolled entries disappear at
            // its edge. The wall starts at 150 and so continues behind the roof.
            lists.SetAnchorsAndMargins(Vector2.Zero, new(0, 1), 34, 0, -1336, 204);
            // An invisible image that takes the pointer, so that dragging also works between the
            // entries.
            lists.Object.Add<Image>(static dragArea => dragArea.Color = Color.Clear);
            lists.Object.Add<ClipRect>();
            var content = lists.Object.AddArea("Content");
            content.SetAnchorsAndMargins(new(0, 1), Vector2.One);
            // With the pivot at the top, the content grows downwards when a list opens.
            content.Pivot = new(0.5f, 1);
            content.Object.Add<StackLayout>(static stack =>
                (stack.ResizesToContent, stack.Spacing, stack.Padding) = (true, new(8), new(20, 20, 20, 6)));
            var groundFloor = content.Object.AddCustomPainting(PaintGroundFloor, overhang: 30, "Ground floor");
            // Disabled areas are visible, but the StackLayout does not move them.
            (groundFloor.Area.Enabled, groundFloor.IsRaycastTarget) = (false, false);
            // Anchored to the bottom of the content: it begins 10 below that edge and ends 704
            // below it, which gives the height of 694 that PaintGroundFloor needs.
            groundFloor.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), 0,
                -GroundFloorAndFoundationHeight - 10, 0, 10);
            var refreshIcon = lists.Object.AddIcon("cycle");
            // The icon's centre is 80 above the clipped region, so it is hidden until the scroll
            // area moves it into view.
            refreshIcon.Area.Place(new(0.5f, 1), new(0, 80), new(64), pivot: new(0.5f));
            panel.socialsList = lists.Object.Add<UI_Social_SocialList_ScrollRect>(
                scroll => (scroll.Content, scroll.refreshIconRectTransform) = (content, refreshIcon.Area));
            // The stack shows the lists in the order of these calls. The region is 1302 wide,
            // which has room for 2 cells of 594, 4 of 292 or 3 of 394. This list needs no text for
            // the empty state, because it is hidden then.
            panel.friendRequestsHeader =
                AddList(LocIDs.Social_FriendRequestsHeader, LocIDs.None, Palette.Rose, new(594, 92),
                    startsOpen: true, hideIfEmpty: true);
            panel.friendsHeader =
                AddList(LocIDs.Social_FriendsHeader, LocIDs.Social_NoFriends, Palette.Orange, new(292, 254),
                    startsOpen: true);
            panel.friendsHeader.AddOnlineCount(LocIDs.Social_FriendsOnline);
            // The picture has its own button for adding a friend, so it gets the same handler as
            // the button at the top.
            panel.friendsHeader.AddNoFriendsPicture(panel.UI_OnAddFriendButtonPress);
            panel.recentPlayersHeader =
                AddList(LocIDs.Social_RecentPlayersHeader, LocIDs.Social_NoRecents, Palette.Blue, new(394, 84),
                    startsOpen: false);
            panel.blockedPlayersHeader =
                AddList(LocIDs.Social_BlockedPlayersHeader, LocIDs.Social_NoBlocked,
                    Palette.Violet, new(394, 84), startsOpen: false);

            var roof = panel.Object.AddTiledRoof(Palette.Blue);
            // Reaches from 112 to 204 below the top and is wider than the wall on both sides, from
            // -60 to 1400.
            roof.Area.SetAnchorsAndMargins(new(0, 1), new(0, 1), -60, -204, -1400, 112);
            var backButton = panel.Object.AddIconButton("return-arrow", Tone.Plum, panel.UI_OnBackgroundPress)
                .WithShortcut(Key.Escape);
            backButton.Area.Place(new(0, 1), new(24, -16), backButton.Area.SizeDelta);
            var titleBoard = panel.Object.AddWoodBoard(Palette.Lacquer, hasRivets: true);
            titleBoard.Area.Place(new(0, 1), new(140, -16), new(268, 92));
            titleBoard.Object.AddLabel(LocIDs.Social_Title, TextStyle.Title).Area.Fill(30, 4, 30, 4);
            var nameBoard = panel.Object.AddWoodBoard(Palette.Plum);
            nameBoard.Area.Place(new(0, 1), new(424, -26), new(352, 72));
            panel.playerName = nameBoard.Object.AddText("", TextStyle.Caption);
            panel.playerName.Area.Fill(10, 4, 10, 4);
            var shareButton = panel.Object.AddButton(LocIDs.Social_TapToShare, Tone.Blue, panel.UI_OnShareIconPressed);
            shareButton.Area.Place(new(0, 1), new(788, -20), new(378, 88));
            var addFriendButton = panel.Object.AddButton(
                LocIDs.Social_AddFriend, Tone.Green, panel.UI_OnAddFriendButtonPress);
            addFriendButton.Area.Place(new(0, 1), new(1178, -20), new(272, 88));

            // The blocker comes after the side panel, so that it can cover that as well.
            panel.sidePanel = UI_Social_SidePanel.AddTo(panel.Object);
            panel.inputBlocker = UI_Social_LoadingInputBlocker.AddTo(panel.Object);
            panel.Object.Add<UIPanelTweenAnimator>(
                static animator => (animator.OnOpen, animator.OnClose) =
                    (new(CommonTweens.FadeIn), new(CommonTweens.FadeOut)));

            // Passes on the shared parent, so that each call above names just what differs between
            // the lists.
            UI_AccordionHeader AddList(LocID title, LocID emptyText, Color titleColor, Vector2 cellSize,
                bool startsOpen, bool hideIfEmpty = false) =>
                UI_AccordionHeader.AddTo(
                    content.Object, title, emptyText, titleColor, cellSize, startsOpen, hideIfEmpty);
        }) with
        { NeedsSignIn = true };
}
