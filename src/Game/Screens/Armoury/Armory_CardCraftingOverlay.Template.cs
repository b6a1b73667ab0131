/*
 * Builds the scene objects of the crafting overlay in code and animates them, while the counts,
 * prices and closing logic sit in the other half of the class. AddTo creates the component and
 * runs AddParts once, which fills the fields that the logic later reads and leaves the content
 * switched off. Show then switches the content on and calls PlayEntrance. OnBurnButtonPressed
 * calls PlayBurnEffect, ChangeOwnedCount pops the amount text, and RefreshCardValues uses
 * SetPriceVisible to lay out the two action buttons. Several positions appear both in the layout
 * and in an animation, so they have to be changed together.
 */
using Korvu.Engine.Effects;
using Korvu.Engine.Text;
using Korvu.Engine.Tweens;
using Korvu.Game.Screens.Collection;
using Korvu.Game.Screens.Decks;
using SkiaSharp;

namespace Korvu.Game.Screens.Armoury;

public sealed partial class Armory_CardCraftingOverlay
{
    /// <summary>
    /// Sets the size of the card area, the scale of the card view inside it, the width of the ember
    /// box and the resting scale in PlayPop, so these stay in step when it changes.
    /// </summary>
    const float CardWidth = 372;

    /// <summary>
    /// Measured from the top right corner of the content. The entrance tween ends here, and the
    /// warning paper is placed relative to it.
    /// </summary>
    static readonly Vector2 CardCenterFromTopRight = new(-560, -424);

    ParticleSystem embers = null!;
    SceneObject buttonBoard = null!, unplayableCardWarning = null!;

    /// <summary>
    /// The balance text belongs to the caller's screen; the overlay keeps a reference and
    /// overwrites its text on each refresh with the balance that includes unsaved changes.
    /// </summary>
    internal static Armory_CardCraftingOverlay AddTo(SceneObject screen, SmithyBackground background,
        UILocLabelTextMesh balanceText)
    {
        var root = screen.AddArea("Crafting");
        root.Fill();
        return root.Object.Add<Armory_CardCraftingOverlay>(overlay =>
        {
            (overlay.background, overlay.m_essenceBalanceText) = (background, balanceText);
            overlay.AddParts();
        });
    }

    /// <summary>
    /// Has to run before Show, which uses the fields set here. Within it, m_overlayContent must be
    /// assigned before AddButtonBoard, which hangs the board on that object.
    /// </summary>
    void AddParts()
    {
        // The content is a child of the component's object, so Hide can switch it off without
        // switching off the component that runs the FinishHiding routine.
        var content = Object.AddArea("Content");
        content.Fill();
        m_overlayContent = content.Object;
        content.Object.Add<FocusScope>();
        var shade = content.Object.AddArea("Shade");
        shade.Fill(left: -60, bottom: 0, right: SmithyBackground.FireplaceWidth - 120);
        shade.Object.AddCustomPainting(static (canvas, area) =>
        {
            var shadeColor = Skia.Hex("#2A0F33");
            // The gradient spans just the last 220 units on the right, from 0.66 opacity to none.
            // Clamp carries the 0.66 on over everything to the left of it.
            using var shader = SKShader.CreateLinearGradient(new(area.Right - 220, 0), new(area.Right, 0),
                [shadeColor.WithOpacity(0.66f), shadeColor.WithOpacity(0)], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = shader };
            canvas.DrawRect(area, paint);
        }, name: "Dusk").Area.Fill();
        // The dusk is painted on a child object, so the shade gets a clear image of its own as the
        // click area. A click there takes the same path as the close button, including the report
        // of unsaved changes.
        shade.Object.Add<Image>(static clickArea => clickArea.Color = Color.Clear);
        shade.Object.Add<Button>().OnClick += OnCloseButtonPressed;

        var cardArea = content.Object.AddArea("Card");
        cardArea.Place(Vector2.One, CardCenterFromTopRight, new(CardWidth, CardWidth * 1.4f), new(0.5f));
        AddLightAndEmbers(cardArea.Object);
        var cardView = CardTemplates.MenuCard(CardQuality.High).Instantiate<CardRenderUI>(cardArea.Object);
        var originalSize = RectTransform.Of(cardView.Object).SizeDelta;
        RectTransform.Of(cardView.Object).Place(new(0.5f), default, originalSize, new(0.5f));
        // The view keeps its template size and is scaled to the wanted width instead: a template
        // 744 wide would get 372 / 744 = 0.5. PlayPop repeats this division to find the resting
        // scale.
        cardView.Object.LocalScale = new(CardWidth / originalSize.X);
        m_card = cardArea.Object.Add<DeckBuilding_Card>(card =>
        {
            card.cardRenderUI = cardView;
            // The ropes span from 72 to 2 units below the card and the paper starts at 66, so they
            // overlap by 6 units and the paper seems to hang from the card.
            foreach (var ropeX in (ReadOnlySpan<float>)[-50, 50])
                cardArea.Object.AddRope(thickness: 8, isUpright: true)
                    .Area.Place(new(0.5f, 0), new(ropeX, -72), new(8, 70), new(0.5f, 0));
            var amountPaper = cardArea.Object.AddPaper();
            amountPaper.Area.Place(new(0.5f, 0), new(0, -66), new(180, 72), new(0.5f, 1));
            card.m_amountText = amountPaper.Object.AddText("", TextStyle.PaperTitle with { Size = 56 });
            card.traitDisplay = PF_TraitDisplay.AddTo(cardArea.Object);
            card.traitDisplay.Area.Place(new(0.5f, 1), new(0, 30), new(340, 66), new(0.5f, 0));
        });
        (m_undoForgeButton, m_undoBurnButton) = (AddUndoButton(), AddUndoButton());
        var warningPaper = content.Object.AddPaper(Palette.PaleYellow);
        warningPaper.Area.Place(Vector2.One, CardCenterFromTopRight + new Vector2(-390, 60), new(330, 190), new(0.5f));
        warningPaper.Object.LocalAngles = new(0, 0, 3);
        warningPaper.Object.AddLabel(LocIDs.Armory_CardCrafting_Unplayable, TextStyle.Body)
            .Area.Fill(left: 24, bottom: 14, right: 24, top: 14);
        unplayableCardWarning = warningPaper.Object;

        var closeButton = content.Object.AddCloseButton(OnCloseButtonPressed);
        closeButton.Area.Place(Vector2.One, new(-326, -146), closeButton.Area.SizeDelta, new(0.5f));
        AddButtonBoard();
        m_overlayContent.SetActive(false);

        // Both undo buttons share one place and one handler. RefreshCardValues shows at most one
        // of them, depending on the sign of the unsaved change.
        SceneObject AddUndoButton()
        {
            var button = cardArea.Object.AddIconButton("return-arrow", Tone.Blue, OnUndoButtonPressed);
            button.Area.Place(new(0.5f, 0), new(150, -102), new(74, 84), new(0.5f));
            button.AddTooltip(LocIDs.Armory_CardCrafting_Undo);
            return button.Object;
        }
    }

    void AddLightAndEmbers(SceneObject cardArea)
    {
        cardArea.AddCustomPainting(static (canvas, area) =>
        {
            canvas.DrawGlow(area.MidX, area.MidY, 400, Skia.Hex("#FFC050"), strength: 0.7f);
            using var card = Skia.RoundRect(area, 26);
            canvas.StrokeBlurred(card, Skia.Hex("#FFD060"), width: 30, blurSigma: 12);
        }, overhang: 220, "Light").Area.Fill();
        // With a rate of 0 the system loops without giving off particles by itself; they come from
        // the Emit call in PlayBurnEffect.
        embers = cardArea.AddArea("Embers").Object.Add<ParticleSystem>(static particles =>
        {
            (particles.Loops, particles.ParticlesPerSecond, particles.Lifetime, particles.Size,
                particles.Speed, particles.Drag) =
                (true, 0, (0.5f, 1.2f), (12, 30), (60, 300), 1.5f);
            (particles.EmissionShape, particles.Acceleration, particles.Spin) =
                (EmissionShapes.Box(new(CardWidth, 420, 0)), new(0, 520, 0), (-200, 200));
            (particles.Pictures, particles.Colors) = ([ParticlePictures.Dot, ParticlePictures.Star],
                [Color.Parse("#FFF8C8"), Color.Parse("#8FF0E0"), Color.Parse("#FF9A3A")]);
        });
    }

    void AddButtonBoard()
    {
        var board = m_overlayContent.AddWoodBoard(Color.Parse("#B8623E"), hasRivets: true);
        // PlayEntrance ends its tween at this same position (-16, 22), so a change here has to be
        // made there too.
        board.Area.Place(new(1, 0), new(-16, 22), new(748, 176));
        buttonBoard = board.Object;
        // The buttons share the 748 units of the board as 24 + 300 + 20 + 380 + 24, so a wider
        // button needs a new x or a wider board.
        m_dismantleButton =
            AddActionButton(Tone.Plum, OnBurnButtonPressed, LocIDs.Armory_CardCrafting_Burn, "fire",
                x: 24, width: 300, height: 122, out m_dismantleValueText);
        m_craftButton =
            AddActionButton(Tone.Gold, OnForgeButtonPressed, LocIDs.Armory_CardCrafting_Forge, "flat-hammer",
                x: 344, width: 380, height: 138, out m_craftCostText);

        basicCardNote = buttonBoard.AddLabel(LocIDs.Armory_CardCrafting_Starter, TextStyle.Caption with { Size = 40 });
        basicCardNote.Area.Fill(40, 20, 40, 20);

        Button AddActionButton(Tone tone, Action onClick, LocID textId, string icon,
            float x, float width, float height, out UILocLabelTextMesh priceText)
        {
            var button = buttonBoard.AddCustomButton(tone, onClick, out var content, cornerRadius: 34, depth: 16);
            button.Area.Place(new(0, 0.5f), new(x, 0), new(width, height));
            content.AddIcon(icon).Area.Place(new(0, 0.5f), new(12, 0), new(76, 76));
            // The name has to be found before the price text, because SetPriceVisible takes the
            // first text it gets under the content as the name. It also relies on the price text
            // being a direct child of the price area.
            content.AddLabel(textId, TextStyle.Button with { Size = 48 })
                .Area.SetAnchorsAndMargins(new(0, 0.46f), Vector2.One, left: 98, bottom: -4, right: 14, top: 4);
            var priceArea = content.AddArea("Price");
            priceArea.SetAnchorsAndMargins(Vector2.Zero, new(1, 0.5f), left: 92, bottom: 6, right: 14, top: -4);
            priceArea.Object.AddEssenceIcon().Area.Place(new(0.5f), new(-56, 0), new(40, 40), new(0.5f));
            priceText = priceArea.Object.AddText("",
                TextStyle.Button with { Size = 44, Color = Color.Parse("#E0FFF8") }, TextAlignment.Left);
            priceText.Area.SetAnchorsAndMargins(new(0.5f, 0), Vector2.One, left: -26);
            return button;
        }
    }

    /// <summary>
    /// Without a price, the lower anchor of the name drops from 0.46 to 0, so that the name takes
    /// up the whole height of the button.
    /// </summary>
    static void SetPriceVisible(UILocLabelTextMesh priceText, bool isVisible)
    {
        var priceArea = priceText.Object.Parent!;
        priceArea.SetActive(isVisible);
        // For a basic card the buttons are already inactive at this point, so the search has to
        // include inactive objects to find the name.
        var buttonName = priceArea.Parent!.GetInChildren<UILocLabelTextMesh>(includeInactive: true)!;
        buttonName.Area.SetAnchorsAndMargins(new(0, isVisible ? 0.46f : 0), Vector2.One,
            left: 98, bottom: isVisible ? -4 : 4, right: 14, top: 4);
    }

    /// <summary>
    /// Slides the card in from 420 units to the left while it grows from 0.55 to full scale, and
    /// raises the board from 220 units below. Old tweens are killed first, so that reopening
    /// quickly doesn't leave two tweens writing the same values.
    /// </summary>
    void PlayEntrance()
    {
        var cardObject = m_card.Object;
        cardObject.KillTweens();
        Tween.Start(cardObject, 0.3f,
            progress => (RectTransform.Of(cardObject).AnchoredPosition, cardObject.LocalScale) =
                (CardCenterFromTopRight + new Vector2(-420 * (1 - progress), 0), new(0.55f + 0.45f * progress)))
            .WithEase(Ease.OutBack);
        buttonBoard.KillTweens();
        Tween.Start(buttonBoard, 0.3f,
            progress => RectTransform.Of(buttonBoard).AnchoredPosition = new(-16, 22 - 220 * (1 - progress)))
            .WithEase(Ease.OutBack);
    }

    void PlayBurnEffect()
    {
        embers.Emit(50);
        PlayPop(m_card.cardRenderUI!.Object, 0.93f);
    }

    /// <summary>
    /// Works out the resting scale afresh instead of reading the current one, so that rapid
    /// presses, which cut a running pop short, can't make the size drift. A card view rests at its
    /// fitted scale, any other target at 1.
    /// </summary>
    static void PlayPop(SceneObject target, float relativeStartScale)
    {
        target.KillTweens();
        var normalScale = target.Get<CardRenderUI>() is null ? 1 : CardWidth / RectTransform.Of(target).SizeDelta.X;
        target.LocalScale = new(normalScale * relativeStartScale);
        target.ScaleTo(normalScale, 0.35f).WithEase(Ease.OutBack);
    }
}
