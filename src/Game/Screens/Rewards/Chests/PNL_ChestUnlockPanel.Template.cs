/*
 * Builds the object tree of the chest popup and stores its parts in the panel's public fields,
 * which the panel's own methods later fill, move and fade. Template wraps the builder in a panel
 * reference; the builder lays out the board, light and chest picture and then calls AddContents,
 * AddInfoBox and AddMainButton for the rest. Several texts, pictures and positions given here are
 * only starting values that Show and SetContext replace. Objects are added from back to front, so
 * the order of the calls decides what covers what.
 */
using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Korvu.Utilities;

namespace Korvu.Game.Screens.Rewards.Chests;

public sealed partial class PNL_ChestUnlockPanel
{
    /// <summary>
    /// Side by side with 56 of padding at each edge, the two need 500 + 560 + 112 = 1172 of the
    /// board's 1240, which leaves a gap of 68.
    /// </summary>
    static readonly Vector2 MainButtonSize = new(500, 150), InfoBoxSize = new(560, 150);

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_ChestUnlockPanel>(General_UIPanelIds.ChestUnlockPanel, static panel =>
        {
            (panel.contentHorizontalPadding, panel.contentVerticalPadding, panel.infoContentLeftPadding) = (56, 40, 0);
            var board = panel.AddContentRoot(new(1240, 800)).AddFrame(Palette.Violet);
            board.Area.Fill();
            panel.PopupTitle = board.Object.AddTitleOnBand(LocIDs.Chests_Title, Palette.Rose);
            // The band stretches along the board's top edge, from 58 below it to 40 above it, so
            // it is 98 high and sticks out.
            panel.PopupTitle.ParentArea.SetAnchorsAndMargins(new(0, 1), Vector2.One, 250, -58, 250, -40);
            board.Object.AddCloseButton(panel.UI_ClosePopup_Cancel);

            var light = board.Object.AddCustomPainting(static (canvas, area) =>
            {
                canvas.DrawGlow(area.MidX, area.MidY, area.Width / 2, Skia.Hex("#FFC83A"), strength: 0.8f);
                canvas.DrawRays(area.MidX, area.MidY, area.Width / 2, Skia.Hex("#FFB02A"),
                    rayCount: 16, strength: 0.5f);
            }, name: "Light");
            // The pivot is the centre, so SlowRotate turns the rays in place behind the chest.
            light.Area.Place(new(0, 1), new(330, -330), new(600), new(0.5f));
            light.Object.Add<SlowRotate>(static rotation => rotation.direction = new(0, 0, 5));
            // Show replaces this picture with the one for the chest's rarity.
            panel.chestImage = board.Object.AddCutoutPicture("chest-wooden");
            panel.chestImage.Area.Place(new(0, 1), new(330, -540), new(520, 450), new(0.5f, 0));
            panel.chestImage.Object.Add<RattleAnimation>();
            var slotPlate = board.Object.AddPlate(Tone.Plum);
            slotPlate.Area.Place(new(0, 1), new(330, -546), new(250, 62), new(0.5f));
            panel.chestSlotLabel = slotPlate.Object.AddLabel(LocIDs.Chests_ChestNumberLabel, TextStyle.Caption);

            AddContents(panel, board.Object);
            AddInfoBox(panel, board.Object);
            AddMainButton(panel, board.Object);
        });

    static void AddContents(PNL_ChestUnlockPanel panel, SceneObject board)
    {
        var tray = board.AddTray();
        tray.Area.Place(Vector2.One, new(-56, -96), new(570, 470));
        panel.contentContainerTransform = tray.Object.AddArea("Contents");
        panel.contentContainerTransform.Fill(30, 100, 30, 20);
        var contents = panel.contentContainerTransform.Object;
        contents.AddLabel(LocIDs.Chests_ContainsAtleast, TextStyle.PaperTitle with { Size = 38 })
            .Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, 0, -60);
        panel.zozoveChanceText = AddAmountRow(-76, LocIDs.Chests_ZozoveChance, contents.AddCoin());
        panel.cardsAmountText =
            AddAmountRow(-206, LocIDs.Chests_CardsPlural, contents.AddCustomPainting(static (canvas, area) =>
                canvas.DrawOutlinedIcon("card-random", area.MidX, area.MidY, area.Width * 1.1f, Skia.Hex("#BFE6FF"),
                    Skia.Hex("#3A94EE")), overhang: 14, "Cards"));
        // The open chests lie on top of each other, and SetContentsPanel switches on the one whose
        // value equals the chest's rarity. The value also indexes the picture names, so it must
        // stay within 0 to 3.
        foreach (var rarity in Enum.GetValues<ChestRarityEnum>())
        {
            var openChest = contents.AddPainting(ChestPictures.GetOpenChest((int)rarity), $"{rarity}");
            openChest.IsRaycastTarget = false;
            openChest.Area.Place(Vector2.One, new(0, -120), new(150, 150));
            panel.allChestConentData.Add(new(rarity, openChest.Object));
        }

        // Shares the tray with the contents; SetContentsPanel shows one of the two at a time.
        panel.rarityContainerTransform = tray.Object.AddArea("Chances");
        panel.rarityContainerTransform.Fill(30, 96, 30, 20);
        panel.rarityTable = UI_RarityTable.AddTo(panel.rarityContainerTransform.Object);

        panel.setToRarityButton = AddSwitchButton(LocIDs.Chests_DropChanceLabel);
        panel.setToContentButton = AddSwitchButton(LocIDs.Chests_Contents);

        Button AddSwitchButton(LocID textId)
        {
            // Both switch buttons occupy the same spot and call the same toggle. Each is named
            // after the side it leads to, and SetContentsPanel leaves just one active.
            var button = tray.Object.AddButton(textId, Tone.Blue, panel.ToggleContentPanelState);
            button.Area.Place(new(0.5f, 0), new(0, -6), new(340, 92), new(0.5f, 0));
            return button;
        }

        // Places a row whose picture starts at y and whose name and amount stand to its right, and
        // returns the amount label, which stays empty until SetChestPanelContents fills it.
        UILocLabelTextMesh AddAmountRow(float y, LocID nameId, ArtworkImage picture)
        {
            picture.Area.Place(new(0, 1), new(6, y), new(96));
            contents.AddLabel(nameId, TextStyle.Body with { Size = 32 }, TextAlignment.Left)
                .Area.Place(new(0, 1), new(126, y + 2), new(220, 40));
            var amount = contents.AddText("", TextStyle.Number with { Size = 62 }, TextAlignment.Left);
            amount.Area.Place(new(0, 1), new(126, y - 36), new(250, 70));
            return amount;
        }
    }

    static void AddInfoBox(PNL_ChestUnlockPanel panel, SceneObject board)
    {
        var infoBox = board.AddPaper(Palette.PaleYellow);
        panel.infoPanelTransform = infoBox.Area.Place(new(0, 0), default, InfoBoxSize);
        panel.infoPanelCanvasGroup = infoBox.Object.Add<CanvasGroup>();
        // A transform of its own lets ShowInfo slide the text inside the box separately from the
        // box.
        panel.infoBoxContentTransform = infoBox.Object.AddArea("Content").Place(new(0, 0.5f), default, InfoBoxSize);
        var content = panel.infoBoxContentTransform.Object;
        var bodyText = content.AddLabel(textId: 0, TextStyle.Body with { Size = 34 });
        panel.PopupBodyText = bodyText;
        // The body text takes the height that the timer row, fixed at 62, leaves free of the 130
        // inside the padding.
        content.Add<StackLayout>(
            column => (column.StretchesChildren, column.SpaceFillingChild, column.Padding) =
                (true, bodyText.Area, new(26, 10, 26, 10)));
        panel.infoPanelTimerTransform = content.AddArea("Time");
        panel.infoPanelTimerTransform.SizeDelta = new(0, 62);
        panel.infoPanelTimerLabel =
            panel.infoPanelTimerTransform.Object.AddLabel(LocIDs.Chests_Timer, TextStyle.Number with { Size = 54 });
    }

    static void AddMainButton(PNL_ChestUnlockPanel panel, SceneObject board)
    {
        // No handler is passed here because OnInit attaches OnPrimaryButtonPressed.
        panel.primaryButton = board.AddCustomButton(Tone.Gold, onClick: null, out var content).WithShortcut(Key.Enter);
        panel.primaryButton.Area.Place(panel.middleBottomPivot, default, MainButtonSize);
        panel.mainButtonLabel = content.AddLabel(LocIDs.Chests_StartUnlock, TextStyle.Button with { Size = 52 });
        // Keeps 62 free at the bottom for the time or price; SetContext changes the margins when
        // neither is shown.
        panel.mainButtonLabel.Area.Fill(26, 62, 26, 4);
        (panel.mainButtonTimerGroup, panel.mainButtonTimerLabel) =
            GroupWithIcon("Time", -120, content.AddLabel(LocIDs.Chests_Timer, TextStyle.Caption with { Size = 42 }),
                static (canvas, area) =>
                    canvas.DrawOutlinedIcon("sands-of-time", area.MidX, area.MidY, area.Width, Skia.Cream, Skia.Cream));
        (panel.mainButtonCoinsGroup, panel.mainButtonCoinsLabel) =
            GroupWithIcon("Coins", -58, content.AddText("", TextStyle.Number with { Size = 50 }),
                static (canvas, area) => canvas.DrawCoin(area.MidX, area.MidY, area.Width / 2));

        (CanvasGroup, UILocLabelBase) GroupWithIcon(string name, float iconX, UILocLabelTextMesh label,
            Action<SkiaSharp.SKCanvas, SkiaSharp.SKRect> paint)
        {
            var group = content.AddArea(name);
            group.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), 40, 10, 40, -66);
            group.Object.AddCustomPainting(paint, overhang: 12, "Icon")
                .Area.Place(new(0.5f), new(iconX, 0), new(52), new(0.5f));
            // The label was created directly in the button. As a child of the group it fades and
            // hides together with the icon.
            label.Object.SetParent(group.Object, keepWorldPose: false);
            label.Area.Place(new(0.5f), new(26, 0), new(230, 58), new(0.5f));
            return (group.Object.Add<CanvasGroup>(), label);
        }
    }
}
