using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Collection;
using Korvu.Game.UI.Tweening;

namespace Korvu.Game.Screens.Creation;

// The new creature stands in front of a round paper screen. Six tablets with its traits hang beside it.
public sealed partial class KorvCreation_Appearance
{
    static readonly Vector2 ScreenSize = new(1920, 1080);

    public static Template Template { get; } = new("Appearance", root =>
    {
        RectTransform.Of(root).Place(new(0.5f), default, ScreenSize, new(0.5f));
        root.Add<KorvCreation_Appearance>(static page => page.AddParts());
    });

    void AddParts()
    {
        korvuCreationPage = AddPage("Creation");
        var creatureArea = korvuCreationPage.AddArea("Hero");
        creatureArea.Place(new(0.5f), new(0, 40), default, new(0.5f));
        traitBackgroundMaterial = PaperBackdrop.AddTo(creatureArea.Object);
        creaturePicture =
            creatureArea.Object.AddArea("Creature").Object.Add<RawImage>(static image => image.IsRaycastTarget = false);
        creaturePicture.Area.Place(new(0.5f), new(0, -30), new(1000, 1000), new(0.5f));
        korvuMovementTween =
            creatureArea.Object.Add<TweenAnimator>(static animator => (animator.AutoPlay, animator.Tween) =
                (false, new(new TweenData
                {
                    AnimationType = AnimationType.TranslateAnchoredPosition, From = new(0, 40, 0),
                    To = new(-440, 40, 0), Seconds = 0.6f,
                })));

        AddRevealParts(creatureArea.Object);
        AddPowersParts();
        disciplinePage = AddPage("Discipline");
        disciplineSelection = disciplinePage.Add<KorvCreation_DisciplineSelection>(static page => page.AddParts());
        disciplinePage.SetActive(false);

        cheatingUI = AddPage("Refusal");
        var sign = cheatingUI.AddHangingBoard(Palette.Oak);
        sign.Area.SizeDelta = new(900, 300);
        sign.Object.AddLabel(LocIDs.ServerWarning_Desc, TextStyle.Title).Area.Fill(50, 30, 50, 30);
        cheatingUI.SetActive(false);
    }

    SceneObject AddPage(string name)
    {
        var page = Object.AddArea(name);
        page.Fill();
        return page.Object;
    }

    void AddRevealParts(SceneObject creatureArea)
    {
        traitsUI = korvuCreationPage.AddArea("Traits").Object;
        RectTransform.Of(traitsUI).Fill();
        var tapArea = traitsUI.AddArea("Touch");
        tapArea.Fill(-600, -600, -600, -600);
        tapArea.Object.Add<Image>(static image => image.Color = Color.Clear);
        tapArea.Object.Add<PressArea>(area => (area.OnDown, area.OnUp) = (UI_ButtonDown, UI_ButtonUp));

        revealDecoration = traitsUI.AddArea("Suspense").Object;
        RectTransform.Of(revealDecoration).Fill();
        foreach (var x in (ReadOnlySpan<float>)[330, 1590])
            revealDecoration.AddRope(isUpright: true).Area.PlaceTopLeft(x - 6, -10, 12, 650);
        TraitArea = traitsUI.AddArea("Tablets");
        TraitArea.PlaceTopLeft(130, 170, 1660, 716);
        for (var stage = 0; stage < revealOrder.Length; stage++)
        {
            var tablet = PF_TraitPipTweenController.AddTo(traitsUI, revealOrder[stage]);
            tablet.Area.Place(new(0, 1), new(stage < 3 ? 330 : 1590, -270 - stage % 3 * 232), new(400, 200), new(0.5f));
            traitPips.Add(tablet);
        }
        var title = revealDecoration.AddPainting(new ArchedWord(""), "Title");
        title.Area.PlaceTopLeft(360, 16, 1200, 140);
        title.Object.Add<DecoratedWord>().Set(LocIDs.KorvuCreation_Title, static text => new ArchedWord(text)
        {
            TopColor = Color.Parse("#FFFFFF"), BottomColor = Color.Parse("#FFE88A"), RimColor = Color.Parse("#4FA84A"),
            SideColor = Color.Parse("#1F6A48"), Arch = 12, Tilt = 1.5f,
        });

        var rarityBoard = creatureArea.AddBoard(Palette.Plum);
        rarityBoard.Area.Place(new(0.5f), new(0, -356), new(340, 84), new(0.5f));
        rarityText = rarityBoard.Object.AddLabel(0, TextStyle.Title with { Size = 54 });
        rarityText.Area.Fill(20, 4, 20, 6);
        rarityBoard.Object.SetActive(false);

        var hint = traitsUI.AddArea("Hint");
        hint.Place(new(0.5f, 1), new(0, -963), new(800, 66), new(0.5f));
        holdToSkipText = hint.Object.AddLabel(LocIDs.KorvCreation_TapToReveal, TextStyle.Title with { Size = 52 });
        hint.Object.Add<TweenAnimator>(static pulse => pulse.Tween = new(CommonTweens.Pulse));
        holdDownBar = traitsUI.AddBar(Tone.Green);
        holdDownBar.Area.PlaceTopLeft(700, 1000, 520, 62);
        holdDownBar.Object.AddLabel(LocIDs.KorvuCreation_HoldToSkip, TextStyle.Caption);
        holdDownBarAnimator = holdDownBar.Object.AddPopAnimation();
        holdDownBar.Object.SetActive(false);

        RaritiesButton = UI_ButtonShowKorvuTraitRarity.AddTo(traitsUI);
        RaritiesButton.Area.Place(new(0, 1), new(24, -16), new(92, 104));

        var board = AddPageBoard(traitsUI, out nameText, out _, UI_MoveToPowersPage);
        for (var i = 0; i < AttributeTraits.attributes.Count; i++)
        {
            var trait = PF_TraitDisplay.AddTo(board);
            trait.Area.FillPart(new(0, 1), Vector2.One, 60, -188 - i * 100, 60, 116 + i * 100);
            traitDisplays.Add(trait);
        }
        traitDisplay = board.Parent!;
        traitDisplay.SetActive(false);
        traitsUI.SetActive(false);
    }

    void AddPowersParts()
    {
        powersUI = korvuCreationPage.AddArea("Powers").Object;
        RectTransform.Of(powersUI).Fill();
        var board = AddPageBoard(powersUI, out var title, out var next, UI_MoveToDisciplineSelectionPage);
        (PowersNextButton, PowersArea) = (next, board.Parent!.Get<RectTransform>()!);
        title.Set(LocIDs.KorvCreation_UnlockedPowers);
        var content = board.AddArea("Room");
        content.Fill(34, 24, 34, 104);
        powersPage = PF_PowersUnlocked.AddTo(content.Object);
        powersUI.SetActive(false);
    }

    /// <summary>Adds a board on the right, with a title and a button to the next page.</summary>
    static SceneObject AddPageBoard(SceneObject parent, out UI.Labels.UILocLabelTextMesh title,
        out Button nextButton, Action onNext)
    {
        var sheet = parent.AddArea("Sheet");
        sheet.PlaceTopLeft(960, 120, 880, 760);
        var board = sheet.Object.AddFrame(0, out title, Palette.Green);
        board.Area.Fill();
        nextButton = sheet.Object.AddButton(LocIDs.Confirm_Next, Tone.Gold, onNext).WithShortcut(Key.Enter);
        nextButton.Area.Place(new(0.5f, 0), new(0, -70), new(380, 112), new(0.5f));
        return board.Object;
    }
}
