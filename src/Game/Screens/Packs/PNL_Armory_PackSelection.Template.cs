/*
 * Builds the widgets of the pack selection screen and stores those that the rest of the class
 * changes later: the scroll view, the pack button, the arrows, the count sign and the open
 * buttons. The packs themselves are not widgets; they appear in one wide image, with an invisible
 * swipe area and button placed over it. The spacing of the scroll content and the order of the
 * arrows must agree with what the panel's update code expects.
 */
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Rewards.Opening;
using Korvu.Utilities;
using Ozl.Utilities;

namespace Korvu.Game.Screens.Packs;

public sealed partial class PNL_Armory_PackSelection
{
    const float TableHeight = 170;

    /// <summary>In screen widths.</summary>
    const float PackDistance = 0.34f;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_Armory_PackSelection>(Hub_UIPanelIds.Armory_PackSelection, static panel =>
        {
            var screen = panel.Object;
            screen.Add<FocusScope>();
            screen.AddPainting(new RewardBackground()).Area.Fill(left: -60, right: -60);
            var rays = screen.AddCustomPainting(static (canvas, area) =>
                canvas.DrawRays(area.MidX, area.MidY, area.Width / 2, Skia.Hex("#FFE07A"),
                    rayCount: 16, strength: 0.55f, endStrength: 0),
                name: "Rays");
            rays.Area.Place(new(0.5f), new(0, 60), new(1700), new(0.5f));
            rays.Object.Add<SlowRotate>(static rotation => rotation.direction = new(0, 0, 3));
            // Negative margins reach outwards: the table rises 170 above the lower screen edge and
            // runs past the other edges, so no border shows.
            screen.AddPlanks(Palette.Lacquer).Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0),
                left: -80, bottom: -30, right: -80, top: -TableHeight);
            // The image ignores the pointer, so that swipes and clicks are left to the swipe area.
            // Its size is that of the render texture, 2400 by 900.
            panel.packsImage =
                screen.AddArea("Packs").Object.Add<RawImage>(static image => image.IsRaycastTarget = false);
            panel.packsImage.Area.Place(new(0.5f, 0), new(0, 130), new(2400, 900), new(0.5f, 0));
            panel.AddSwipeArea();
            panel.AddArrows();
            panel.AddCountSign();
            panel.AddButtons();

            var backButton = screen.AddIconButton("return-arrow", Tone.Plum, panel.OnBackButtonPressed)
                .WithShortcut(Key.Escape);
            backButton.Area.Place(new(0, 1), new(24, -16), backButton.Area.SizeDelta);
            var title = screen.AddWoodBoard(Palette.Lacquer, hasRivets: true);
            title.Area.Place(new(0, 1), new(140, -16), new(400, 100));
            title.Object.AddLabel(LocIDs.Armory_CardPacks, TextStyle.Title).Area.Fill(26, 6, 26, 6);
        });

    void AddSwipeArea()
    {
        var swipeArea = Object.AddArea("Strip");
        // The area ends below the title board, which reaches down to 116, and starts at 280, above
        // the raised count sign, which reaches up to 236.
        swipeArea.Fill(bottom: TableHeight + 110, top: 130);
        swipeArea.Object.Add<Image>(static image => image.Color = Color.Clear);
        var content = swipeArea.Object.AddArea("Content");
        // The content is wider than the view by one PackDistance per step between packs. With
        // three kinds it is 1.68 views wide, so 0.68 can be scrolled, and the packs sit at the
        // fractions 0, 0.5 and 1, equal to their lerpValue.
        content.SetAnchorsAndMargins(Vector2.Zero, new(1 + (PackKind.All.Count - 1) * PackDistance, 1));
        content.Pivot = new(0, 0.5f);
        scrollRect = swipeArea.Object.Add<KorvuScrollRect>(view =>
        {
            (view.Content, view.ScrollsHorizontally, view.ScrollsVertically) = (content, true, false);
            (view.OnBeginDragEvent, view.OnEndDragEvent) = (StartDragging, EndDragging);
        });
        // The button over the pack is a child of the swipe area, so that a swipe can also start on the pack.
        var packArea = swipeArea.Object.AddArea("Pack");
        packArea.Place(new(0.5f), new(0, -35), new(600), new(0.5f));
        packArea.Object.Add<Image>(static image => image.Color = Color.Clear);
        packButton = packArea.Object.Add<Button>();
        packButton.OnClick += OpenOnePack;
    }

    void AddArrows()
    {
        // The left arrow must be added first: UpdateUI hides arrows[0] at the first pack and
        // arrows[1] at the last.
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            var arrow = Object.AddArrowButton(side, ScrollToNeighbour);
            arrow.Area.Place(new(0.5f), new(side * 880, 150), arrow.Area.SizeDelta, new(0.5f));
            arrows.Add(arrow);
        }
    }

    void AddCountSign()
    {
        var countArea = Object.AddArea("Count");
        countArea.Place(new(0.5f, 0), new(0, 44), new(860, 92), new(0.5f, 0));
        var sign = countArea.Object.AddWoodBoard(Palette.Plum, hasRivets: true);
        sign.Area.Fill();
        // UpdateUI moves the sign and not the area around it, so position 0 is the sign's resting
        // place, and 100 lifts it clear of the buttons.
        mainTextTween = sign.Area;
        mainText = sign.Object.AddLabel(LocIDs.PackSelection_PacksToOpen, TextStyle.Button);
        mainText.Area.Fill(44, 4, 44, 4);
    }

    void AddButtons()
    {
        // With a width of 420, centres at -225 and 225 leave a gap of 30 between the buttons.
        var openOneButton = AddButtonArea(x: -225).AddButton(LocIDs.PackSelection_OpenPack, Tone.Gold, OpenOnePack)
            .WithShortcut(Key.Enter);
        var openSeveralButton =
            AddButtonArea(x: 225).AddButton(LocIDs.PackSelection_OpenAllPacks, Tone.Orange, OpenMultiPack);
        // Kept because UpdateUI switches this label between opening all packs and opening a fixed
        // number.
        multiOpenButtonText = openSeveralButton.Object.GetInChildren<UILocLabelTextMesh>(includeInactive: true)!;
        openOneButton.Area.Fill();
        openSeveralButton.Area.Fill();
        buttonsGroup = [openOneButton.Object.Parent!, openSeveralButton.Object.Parent!];

        // The panel hides a button by scaling its parent, because a pressed button changes its own scale.
        SceneObject AddButtonArea(float x)
        {
            var area = Object.AddArea("Key");
            area.Place(new(0.5f, 0), new(x, 24 + Theme.ButtonHeight / 2), new(420, Theme.ButtonHeight), new(0.5f));
            return area.Object;
        }
    }
}
