/*
 * Builds the object tree of the Korvu creation screen and fills the fields that the screen's logic
 * reads later. The template centres a 1920 by 1080 root and calls AddParts, which creates three
 * full-size pages: one for the reveal with its trait and power parts, one for the discipline
 * choice and one for a refusal notice. Parts that have to wait are built first and then
 * deactivated, so the logic only needs to switch them on. AddPageFrame makes the sheet with a next
 * button for both the trait and the power parts.
 */
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Collection;
using Korvu.Game.UI.Tweening;

namespace Korvu.Game.Screens.Creation;

public sealed partial class KorvCreation_Appearance
{
    static readonly Vector2 ScreenSize = new(1920, 1080);

    public static Template Template { get; } = new("Appearance", root =>
    {
        RectTransform.Of(root).Place(anchor: new(0.5f), position: default, size: ScreenSize, pivot: new(0.5f));
        root.Add<KorvCreation_Appearance>(static page => page.AddParts());
    });

    void AddParts()
    {
        korvuCreationPage = AddPage("Creation");
        var korvuArea = korvuCreationPage.AddArea("Hero");
        korvuArea.Place(anchor: new(0.5f), position: new(0, 40), size: default, pivot: new(0.5f));
        traitBackgroundMaterial = PaperBackdrop.AddAndGetMaterial(korvuArea.Object);
        // The picture is no raycast target, so it does not take presses meant for other parts,
        // such as the touch area.
        korvuPicture =
            korvuArea.Object.AddArea("Creature").Object.Add<RawImage>(static image => image.IsRaycastTarget = false);
        korvuPicture.Area.Place(anchor: new(0.5f), position: new(0, -30), size: new(1000, 1000), pivot: new(0.5f));
        // Does not play by itself: PopulateAndShowTraitDisplay starts it. From repeats the area's
        // own position (0, 40), so the Korvu does not jump at the start, and it ends 440 units to
        // the left, which makes room for the sheet whose left edge is at 960. Change the position
        // in both places.
        korvuMovementTween =
            korvuArea.Object.Add<TweenAnimator>(static animator => (animator.AutoPlay, animator.Tween) =
                (false, new(new TweenData
                {
                    AnimationType = AnimationType.TranslateAnchoredPosition, From = new(0, 40, 0),
                    To = new(-440, 40, 0), Seconds = 0.6f,
                })));

        AddRevealParts(korvuArea.Object);
        AddPowerParts();
        disciplinePage = AddPage("Discipline");
        disciplineSelection = disciplinePage.Add<KorvCreation_DisciplineSelection>(static page => page.AddParts());
        disciplinePage.SetActive(false);

        cheatingUI = AddPage("Refusal");
        var sign = cheatingUI.AddHangingBoard(Palette.Oak);
        sign.Area.SizeDelta = new(900, 300);
        sign.Object.AddLabel(LocIDs.ServerWarning_Desc, TextStyle.Title).Area.Fill(
            left: 50, bottom: 30, right: 50, top: 30);
        cheatingUI.SetActive(false);
    }

    SceneObject AddPage(string name)
    {
        var page = Object.AddArea(name);
        page.Fill();
        return page.Object;
    }

    void AddRevealParts(SceneObject korvuArea)
    {
        traitsUI = korvuCreationPage.AddArea("Traits").Object;
        RectTransform.Of(traitsUI).Fill();
        var tapArea = traitsUI.AddArea("Touch");
        // Negative margins push the area 600 units past each side of the page, so 1920 by 1080
        // becomes 3120 by 2280 and presses beyond the layout still count.
        tapArea.Fill(left: -600, bottom: -600, right: -600, top: -600);
        tapArea.Object.Add<Image>(static image => image.Color = Color.Clear);
        tapArea.Object.Add<PressArea>(area => (area.OnDown, area.OnUp) = (UI_ButtonDown, UI_ButtonUp));

        revealDecoration = traitsUI.AddArea("Suspense").Object;
        RectTransform.Of(revealDecoration).Fill();
        // The ropes are 12 wide and shifted left by 6, so their centres lie at 330 and 1590, the x
        // positions of the two pip columns below.
        foreach (var x in (ReadOnlySpan<float>)[330, 1590])
            revealDecoration.AddRope(isUpright: true).Area.PlaceTopLeft(x - 6, -10, 12, 650);
        TraitAreaForTutorial = traitsUI.AddArea("Tablets");
        TraitAreaForTutorial.PlaceTopLeft(130, 170, 1660, 716);
        // One pip per reveal stage, in the order of revealOrder, so traitPips can be indexed by
        // stage. Stages 0 to 2 fill the left column and 3 to 5 the right one: stage 4 gives x =
        // 1590 and y = -270 - 1 * 232 = -502.
        for (var stage = 0; stage < revealOrder.Length; stage++)
        {
            var pip = PF_TraitPipTweenController.AddTo(traitsUI, revealOrder[stage]);
            pip.Area.Place(anchor: new(0, 1), position: new(stage < 3 ? 330 : 1590, -270 - stage % 3 * 232),
                size: new(400, 200), pivot: new(0.5f));
            traitPips.Add(pip);
        }
        var title = revealDecoration.AddPainting(new ArchedWord(""), "Title");
        title.Area.PlaceTopLeft(360, 16, 1200, 140);
        title.Object.Add<ArchedLabel>().Set(LocIDs.KorvuCreation_Title, static text => new ArchedWord(text)
        {
            TopColor = Color.Parse("#FFFFFF"), BottomColor = Color.Parse("#FFE88A"), RimColor = Color.Parse("#4FA84A"),
            ExtrusionColor = Color.Parse("#1F6A48"), ArchHeight = 12, LetterTilt = 1.5f,
        });

        // The board hangs on the Korvu's own area, not on traitsUI, so it moves with the Korvu and
        // hiding traitsUI does not hide it. PopulateAndShowTraitDisplay switches it off
        // separately.
        var rarityBoard = korvuArea.AddWoodBoard(Palette.Plum);
        rarityBoard.Area.Place(anchor: new(0.5f), position: new(0, -356), size: new(340, 84), pivot: new(0.5f));
        rarityText = rarityBoard.Object.AddLabel(textId: 0, TextStyle.Title with { Size = 54 });
        rarityText.Area.Fill(left: 20, bottom: 4, right: 20, top: 6);
        rarityBoard.Object.SetActive(false);

        var hint = traitsUI.AddArea("Hint");
        hint.Place(anchor: new(0.5f, 1), position: new(0, -963), size: new(800, 66), pivot: new(0.5f));
        holdToSkipText = hint.Object.AddLabel(LocIDs.KorvCreation_TapToReveal, TextStyle.Title with { Size = 52 });
        hint.Object.Add<TweenAnimator>(static pulse => pulse.Tween = new(CommonTweens.Pulse));
        holdDownBar = traitsUI.AddBar(Tone.Green);
        holdDownBar.Area.PlaceTopLeft(700, 1000, 520, 62);
        holdDownBar.Object.AddLabel(LocIDs.KorvuCreation_HoldToSkip, TextStyle.Caption);
        holdDownBarAnimator = holdDownBar.Object.AddPopAnimation();
        holdDownBar.Object.SetActive(false);

        TraitRaritiesButton = UI_ButtonShowKorvuTraitRarity.AddTo(traitsUI);
        TraitRaritiesButton.Area.Place(anchor: new(0, 1), position: new(24, -16), size: new(92, 104));

        var frame = AddPageFrame(traitsUI, out nameText, out _, UI_MoveToPowersPage);
        // Both anchors lie on the frame's top edge, so each row is 188 - 116 = 72 high with a
        // pitch of 100. Row 1 spans 216 to 288 below the top.
        for (var i = 0; i < AttributeTraits.attributes.Count; i++)
        {
            var row = PF_TraitDisplay.AddTo(frame);
            row.Area.SetAnchorsAndMargins(
                min: new(0, 1), max: Vector2.One,
                left: 60, bottom: -188 - i * 100, right: 60, top: 116 + i * 100);
            traitDisplays.Add(row);
        }
        // The parent is the sheet, which also holds the next button, so one switch hides the trait
        // rows, the name and the button together.
        traitDisplay = frame.Parent!;
        traitDisplay.SetActive(false);
        traitsUI.SetActive(false);
    }

    void AddPowerParts()
    {
        powersUI = korvuCreationPage.AddArea("Powers").Object;
        RectTransform.Of(powersUI).Fill();
        var frame = AddPageFrame(powersUI, out var title, out var next, UI_MoveToDisciplineSelectionPage);
        (PowersNextButton, PowersAreaForTutorial) = (next, frame.Parent!.Get<RectTransform>()!);
        title.Set(LocIDs.KorvCreation_UnlockedPowers);
        var content = frame.AddArea("Room");
        content.Fill(left: 34, bottom: 24, right: 34, top: 104);
        powersPage = PF_PowersUnlocked.AddTo(content.Object);
        powersUI.SetActive(false);
    }

    /// <summary>
    /// The frame is returned for adding content, while its parent is the sheet that callers show,
    /// hide or point the tutorial at. The button hangs below the sheet: its centre is 70 under the
    /// lower edge and it is 112 high, which leaves a gap of 14.
    /// </summary>
    static SceneObject AddPageFrame(SceneObject parent, out UILocLabelTextMesh titleLabel,
        out Button nextButton, Action onNext)
    {
        var sheet = parent.AddArea("Sheet");
        sheet.PlaceTopLeft(960, 120, 880, 760);
        var frame = sheet.Object.AddFrame(title: 0, out titleLabel, Palette.Green);
        frame.Area.Fill();
        nextButton = sheet.Object.AddButton(LocIDs.Confirm_Next, Tone.Gold, onNext).WithShortcut(Key.Enter);
        nextButton.Area.Place(anchor: new(0.5f, 0), position: new(0, -70), size: new(380, 112), pivot: new(0.5f));
        return frame.Object;
    }
}
