using Korvu.Engine.Inputs;
using Korvu.Game.Cards.Faces;
using Korvu.Game.Screens.Battle.History;
using Korvu.Game.Screens.Battle.Previews;
using Korvu.Game.UI.Tweening;
using SkiaSharp;

namespace Korvu.Game.Screens.Battle;

// All positions and sizes are for a screen of 1920 x 1080.
public sealed partial class PNL_GameplayUI
{
    const int MaxMana = 10;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_GameplayUI>(CardGame_UIPanelIds.Gameplay, static panel =>
        {
            var root = panel.Object;
            var opponentHandLeftEnd = AddHandEnd("Left End", 0.136f);
            var playerHandRightEnd = AddHandEnd("Right End", 0.985f);
            (panel.leftExtentRect, panel.rightExtentRect) = (opponentHandLeftEnd, playerHandRightEnd);
            panel.player = AddPlayerSide(root);
            panel.opponent = AddOpponentSide(root);
            panel.AddEndTurnButton(root);
            panel.recentTurnsRow = RecentTurnsRow.AddTo(root, panel.UI_TurnHistoryButton, panel.ShowCardUntilTap,
                cardId => Tooltip.FormatInMutedColor(
                    Tooltip.FormatGlossary(panel.deckBuildingPreviewCard.GetGlossary(CreatePreviewCard(cardId)))));
            // This banner shows all short notices, not only that the player's turn begins.
            panel.yourTurn = AddBanner(root, LocIDs.Gameplay_YourTurn, Palette.Rose, new(540, NoticeHeight),
                fontSize: 56, out panel.noticeText);
            panel.yourTurn.Area.Place(new(0.5f, 1), new(0, -6), new(540, NoticeHeight));
            panel.fatigueObject = AddBanner(root, LocIDs.Gameplay_Fatigue, Palette.Wine, new(1100, 120),
                fontSize: 60, out panel.fatigueText);
            panel.fatigueObject.Area.AnchoredPosition = new(0, 190);
            AddCornerButtons(panel, root);
            panel.turnHistory = UI_TurnHistoryManager.AddTo(root);
            panel.turnHistory.Area.Place(new(0, 1), new(24, -130), new(660, 670));
            panel.turnHistory.CardPressed = panel.ShowCardUntilTap;
            panel.turnHistory.PowerPressed = panel.ShowPowerUntilTap;
            panel.deckBuildingPreviewPanel = AddPreviewArea(root);
            panel.deckBuildingPreviewCard = UI_RuntimeCardPreviewManager.AddTo(panel.deckBuildingPreviewPanel.Object);
            panel.tooltip = root.Add<BattleTooltip>(tooltip => (tooltip.sides, tooltip.cardPreview) =
                ([panel.player, panel.opponent], panel.deckBuildingPreviewCard));
            panel.powerPreviewPanel = AddPreviewArea(root);
            panel.previewPower = UI_RuntimePowerPreviewManager.AddTo(panel.powerPreviewPanel.Object);
            panel.emoteManager = EmotePanel.AddTo(root);
            panel.AddPauseMenu(root);
            panel.AddDebugPause(root);

            RectTransform AddHandEnd(string name, float anchorX)
            {
                var handEnd = root.AddArea(name);
                return handEnd.Place(new(anchorX, 0.5f), default, default);
            }
        });

    static HudSide AddPlayerSide(SceneObject root)
    {
        var sideObject = AddSide(root, Palette.Plum, Palette.Blue,
            corner: new(0, 0), position: new(24, 24), size: new(452, 164));
        var side = sideObject.Get<HudSide>()!;
        side.isLocal = true;
        side.healthText = sideObject.AddNumber(Emblems.PaintLife, new(82, 82), size: 128);
        side.armorText = sideObject.AddNumber(Emblems.PaintShield, new(192, 74), size: 82);
        side.manaCountText = sideObject.AddNumber(Emblems.PaintCost, new(292, 80), size: 112);
        var tray = sideObject.AddImage(WidgetSprites.BarBackground, "Barks");
        tray.Area.Place(Vector2.Zero, new(402, 78), new(82, 112), pivot: new(0.5f));
        for (var i = 0; i < MaxMana; i++)
        {
            var manaLight = tray.Object.AddImage(ManaLight, "Bark");
            manaLight.Area.Place(new(0, 1), new(27 + i % 2 * 28, -18 - i / 2 * 19), new(17), pivot: new(0.5f));
            side.manaLights.Add(manaLight);
        }
        AddWeapon(side, sideObject, new(64, 276), size: 112);
        AddManaOverlaysAndHealthChange(side, sideObject, healthChangePosition: new(206, 252));
        AddPower(side, root, size: 122);
        side.deckCountText = AddDeckCount(root, size: 62);
        return side;
    }

    static HudSide AddOpponentSide(SceneObject root)
    {
        var sideObject = AddSide(root, Palette.Plum, Palette.Red,
            corner: new(1, 1), position: new(-14, -58), size: new(236, 118));
        var side = sideObject.Get<HudSide>()!;
        side.healthText = sideObject.AddNumber(Emblems.PaintLife, new(52, 58), size: 98);
        side.armorText = sideObject.AddNumber(Emblems.PaintShield, new(92, 4), size: 62);
        side.manaCountText = sideObject.AddNumber(Emblems.PaintCost, new(130, 56), size: 68);
        AddWeapon(side, sideObject, new(-32, -14), size: 76);
        AddManaOverlaysAndHealthChange(side, sideObject, healthChangePosition: new(-52, 34));
        side.lockedManaBadge.Area.AnchoredPosition = new(4, -28);
        AddPower(side, sideObject, size: 74);
        side.powerImage.Area.Place(Vector2.Zero, new(192, 56), new(74), pivot: new(0.5f));
        side.deckCountText = AddDeckCount(root, size: 50);
        side.handCountText = sideObject.AddDisc(Tone.Plum).Object.AddText("0", TextStyle.Caption);
        side.handCountText.ParentArea.Place(Vector2.Zero, new(64, -124), new(58, 58), pivot: new(0.5f));
        return side;
    }

    static SceneObject AddSide(SceneObject root, Color woodColor, Color nameBandColor, Vector2 corner,
        Vector2 position, Vector2 size)
    {
        var signboard = root.AddWoodBoard(woodColor, hasRivets: true);
        signboard.Area.Place(corner, position, size);
        signboard.Object.Add<HudSide>(side =>
        {
            side.playerName = signboard.Object.AddTitleOnBand(titleId: 0, nameBandColor, textSize: 38);
            side.playerName.ParentArea.Place(
                new(0.5f, 1), new(0, 20), new(MathF.Min(250, size.X - 50), 58), pivot: new(0.5f));
            side.playerName.Area.Fill(left: 14, bottom: 2, right: 14, top: 2);
            (side.playerName.TextMesh.SmallestFontSize, side.playerName.TextMesh.WordWrap) = (22, false);
        });
        return signboard.Object;
    }

    static void AddManaOverlaysAndHealthChange(HudSide side, SceneObject parent, Vector2 healthChangePosition)
    {
        side.lockedManaBadge = LockedManaBadge.AddTo(side.manaCountText.ParentArea.Object);
        var overlay = side.manaCountText.ParentArea.Object.AddCustomPainting(static (canvas, area) =>
        {
            using var disc = Skia.Circle(area.MidX, area.MidY, area.Width / 2);
            canvas.Fill(disc, Skia.Ink.WithOpacity(0.45f));
        }, name: "Empty");
        overlay.Area.Fill();
        side.manaDisabled = overlay.Object;
        side.manaCountText.Object.SiblingIndex = overlay.Object.SiblingIndex;
        side.healthChangeText = parent.AddText("", TextStyle.LargeTitle with { Size = 84 });
        side.healthChangeText.Area.Place(Vector2.Zero, healthChangePosition, new(240, 110), pivot: new(0.5f));
        side.healthChangeText.Object.SetActive(false);
    }

    static void AddWeapon(HudSide side, SceneObject parent, Vector2 position, float size)
    {
        var medal = parent.AddPainting(new Medal("wood-stick", Color.White), "Weapon");
        medal.IsRaycastTarget = false;
        medal.Area.Place(Vector2.Zero, position, new(size), pivot: new(0.5f));
        side.weaponImage = medal;
        side.weaponAttackText = medal.Object.AddNumber(Emblems.PaintAttack, new(4, 8), size * 0.5f);
        side.weaponDurabilityText = medal.Object.AddNumber(Emblems.PaintShield, new(size - 4, 8), size * 0.5f);
    }

    static void AddPower(HudSide side, SceneObject parent, float size)
    {
        var medal = parent.AddPainting(new Medal("paw-print", Color.White), "Power");
        // The object on the board behind this picture receives the taps.
        medal.IsRaycastTarget = false;
        medal.Area.Place(new(0.5f), default, new(size));
        side.powerImage = medal;
        side.powerHighlight = AddGlow(new(180, 255, 106));
        side.powerHighlightSelected = AddGlow(new(255, 224, 122));
        side.powerCostText = medal.Object.AddNumber(Emblems.PaintCost, new(0, 0), size * 0.46f, anchor: new(0.5f, 1));

        SceneObject AddGlow(SKColor color)
        {
            var glow = medal.Object.AddCustomPainting((canvas, area) =>
            {
                using var ring = Skia.Circle(area.MidX, area.MidY, area.Width / 2 + 4);
                canvas.StrokeBlurred(ring, color, 22, 9);
                canvas.Stroke(ring, color.Lighten(0.5f), 6);
            }, overhang: 40, "Glow");
            glow.Area.Fill();
            glow.Object.SetActive(false);
            return glow.Object;
        }
    }

    static UILocLabelTextMesh AddDeckCount(SceneObject root, float size)
    {
        var disc = root.AddDisc(Tone.Plum);
        disc.Area.Place(new(0.5f), default, new(size));
        return disc.Object.AddText("0", TextStyle.Caption);
    }

    void AddEndTurnButton(SceneObject root)
    {
        var framePainting = EndTurnFrame.AddTo(root);
        framePainting.Area.Place(new(1, 0.5f), new(-14, 4), EndTurnFrame.Size);
        var frame = framePainting.Object;
        endturnButtonCanvasGroup = frame.Add<CanvasGroup>();
        var timeRing = frame.AddImage(TurnClock.RingPicture, "Time");
        timeRing.Area.Place(new(0.5f), new(0, -6), new(258), pivot: new(0.5f));
        timeRing.FillDirection = FillDirection.Clockwise;
        var timePaper = frame.AddPaper();
        timePaper.IsRaycastTarget = false;
        timePaper.Area.Place(new(0.5f, 0), new(0, -18), new(124, 58), pivot: new(0.5f));
        var timeText = timePaper.Object.AddText("", TextStyle.PaperTitle with { Size = 42 });
        clock = frame.Add<TurnClock>(turnClock => (turnClock.ring, turnClock.time) = (timeRing, timeText));

        var hurryRing = frame.AddImage(TurnClock.RingPicture, "Hurry");
        hurryRing.Area.Place(new(0.5f), new(0, -6), new(224), pivot: new(0.5f));
        hurryRing.Object.Add<TweenAnimator>(animator => animator.Tween = new(CommonTweens.Pulse));
        hurryRing.Object.SetActive(false);
        turnNearlyOverButton = hurryRing;

        var shine = frame.AddCustomPainting(static (canvas, area) =>
        {
            using var ring = Skia.Circle(area.MidX, area.MidY, area.Width / 2 - 34);
            canvas.StrokeBlurred(ring, Skia.Hex("#FFE27A"), 44, 14);
            canvas.StrokeBlurred(ring, Skia.Hex("#FFFBE0"), 16, 5);
        }, overhang: 30, "Shine");
        shine.Area.Place(new(0.5f), new(0, -6), new(340), pivot: new(0.5f));
        shine.Object.Add<TweenAnimator>(animator => animator.Tween = new(CommonTweens.Pulse));
        endTurnShine = shine.Object;
        endTurnShine.SetActive(false);
        endTurnShine.SiblingIndex = timeRing.Object.SiblingIndex;
        endTurnButtonPlayer = AddTurnButton(LocIDs.Gameplay_EndTurn, Tone.Gold, UI_EndTurnButton);
        var opponentButton = AddTurnButton(LocIDs.Battle_OpponentsTurn, Tone.Plum, onClick: null);
        opponentButton.IsInteractable = false;
        endTurnButtonOpponent = opponentButton.Object;
        endTurnButtonPlayer.Object.SetActive(false);
        var blocker = frame.AddCustomPainting(static (canvas, area) =>
        {
            using var disc = Skia.Circle(area.MidX, area.MidY, area.Width / 2);
            canvas.FillWithGradient(disc, Tone.Plum.Middle.ToSkia(), Tone.Plum.Dark.ToSkia());
            canvas.DrawIcon("hourglass", new(area.MidX, area.MidY), area.Width * 0.5f, SKColors.White);
        }, name: "Block");
        blocker.IsRaycastTarget = true;
        blocker.Area.Place(new(0.5f), new(0, -6), new(206), pivot: new(0.5f));
        blockEndTurnButton = blocker.Object;

        var outOfMovesSign = frame.AddPainting(new ClothStrip(Palette.Green), "Done");
        outOfMovesSign.IsRaycastTarget = false;
        outOfMovesSign.Area.Place(new(1, 1), new(0, -12), new(350, 62), pivot: new(1, 0.5f));
        outOfMovesSign.Object.AddLabel(LocIDs.Gameplay_OutOfMoves, TextStyle.Caption with { Size = 32 })
            .Area.Fill(left: 32, bottom: 2, right: 32, top: 2);
        // The space key is easily pressed by mistake, so it ends the turn only while this sign is visible.
        outOfMovesSign.Object.Add<Button>().WithShortcut(Key.Space).OnClick += UI_EndTurnButton;
        noTurnsLeft = outOfMovesSign.Object;
        noTurnsLeft.SetActive(false);

        Button AddTurnButton(LocID textId, Tone tone, Action? onClick)
        {
            var button = frame.AddCustomButton(tone, onClick, out var face, cornerRadius: 200);
            button.Area.Place(new(0.5f), new(0, -6), new(200, 208), pivot: new(0.5f));
            var label = face.AddLabel(textId, TextStyle.Button with { Size = 56 });
            label.Area.Fill(left: 14, bottom: 20, right: 14, top: 20);
            label.TextMesh.LineSpacing = -22;
            return button;
        }
    }

    static void AddCornerButtons(PNL_GameplayUI panel, SceneObject root)
    {
        var buttons = new[]
        {
            root.AddIconButton("big-gear", Tone.Plum, panel.UI_MenuButton),
            root.AddIconButton("scroll-unfurled", Tone.Plum, panel.UI_TurnHistoryButton),
            root.AddIconButton("chat-bubble", Tone.Plum, () => panel.emoteManager.UI_OpenEmotePanel()),
        };
        buttons[1].DoubleClickCountsOnce = true;
        for (var i = 0; i < buttons.Length; i++)
            buttons[i].Area.Place(new(0, 1), new(24 + i * 112, -18), buttons[i].Area.SizeDelta);
        root.AddArea("Way Back").Object.Add<Button>().WithShortcut(Key.Escape).OnClick += panel.OnEscape;
    }

    static ShowHideTweenAnimator AddBanner(SceneObject root, LocID textId, Color clothColor, Vector2 size,
        float fontSize, out UILocLabelTextMesh label)
    {
        var cloth = root.AddPainting(new ClothStrip(clothColor), "Notice");
        cloth.IsRaycastTarget = false;
        cloth.Area.Place(new(0.5f), new(0, 60), size);
        label = cloth.Object.AddLabel(textId, TextStyle.LargeTitle with { Size = fontSize });
        label.Area.Fill(left: 50, bottom: 4, right: 50, top: 4);
        cloth.Object.SetActive(false);
        return cloth.Object.AddPopAnimation();
    }

    /// <summary>
    /// The area has no background, because a background would block the pointer while the player holds down a card on
    /// the table behind the area.
    /// </summary>
    static ShowHideTweenAnimator AddPreviewArea(SceneObject root)
    {
        var area = root.AddArea("Preview");
        area.Fill();
        area.Object.SetActive(false);
        return area.Object.AddPopAnimation();
    }

    void AddPauseMenu(SceneObject root)
    {
        var menu = root.AddArea("Pause Menu");
        menu.Fill();
        menu.Object.SetActive(false);
        menu.Object.AddScrim().Object.Add<Button>().OnClick += UI_HideMenu;
        pauseMenuArea = menu.Object.AddArea("Stand");
        pauseMenuArea.Place(new(0.5f), new(0, -90), new(720, 580));
        var board = pauseMenuArea.Object.AddFrame();
        board.Area.Fill();
        board.AddCharacterBehind("leaver", xFromCenter: 0, height: 330);
        board.Object.AddTitleOnBand(LocIDs.PauseMenu_Title, Palette.Amber).ParentArea.SetAnchorsAndMargins(new(0, 1),
            Vector2.One, left: 46, bottom: -140, right: 46, top: 44);
        var buttonColumn = board.Object.AddArea("Keys");
        buttonColumn.Fill(left: Theme.Margin * 1.6f, bottom: 40, right: Theme.Margin * 1.6f, top: 178);
        buttonColumn.Object.Add<StackLayout>(stack => (stack.StretchesChildren, stack.Spacing) = (true, new(22)));
        buttonColumn.Object.AddButton(LocIDs.PauseMenu_Resume, Tone.Gold, UI_HideMenu).WithShortcut(Key.Escape);
        buttonColumn.Object.AddButton(LocIDs.PauseMenu_Options, Tone.Blue, UI_ShowSettings);
        pauseMenuForfeitButton = buttonColumn.Object.AddButton(LocIDs.PauseMenu_Forfeit, Tone.Red, UI_Resign).Object;
        pauseMenu = menu.Object.Add<ShowHideTweenAnimator>(animator => (animator.OnShow, animator.OnHide) =
            (new(CommonTweens.FadeIn), new(CommonTweens.FadeOut)));
        menu.Object.Add<CanvasGroup>();
    }

    void AddDebugPause(SceneObject root)
    {
        var blocker = root.AddArea("Debug Pause");
        blocker.Fill();
        blocker.Object.AddScrim();
        debugPauseTimeText = blocker.Object.AddText("", TextStyle.Title);
        debugPauseBlocker = blocker.Object;
        debugPauseBlocker.SetActive(false);
    }

    static readonly Sprite ManaLight = new(20, 20, static canvas =>
    {
        using var circle = Skia.Circle(10, 10, 9);
        canvas.FillWithGradient(circle, Skia.Hex("#A8DCFF"), Skia.Hex("#2E7FE0"));
    });
}
