/*
 * Builds the chest shelf of the main menu in code. AddShelf creates the board with its
 * ChestOpeningManager and calls AddSlot for each place on it. AddSlot puts one group per LockState
 * under a single pressable area and stores the groups and their changing elements in the fields of
 * the slot. The slot can't show a chest yet at that point: SetupChest and SetLockState later
 * choose the visible group and fill in times, price and artwork.
 */
using Korvu.Engine.Text;
using Korvu.Game.UI.Tweening;

namespace Korvu.Game.Screens.Rewards.Chests;

public sealed partial class UI_MainMenu_2DChestItem
{
    const int SlotCount = 3;
    const float SlotWidth = 196;

    static readonly Vector2 ChestSize = new(186, 170);

    /// <summary>
    /// Slots are added from left to right, so the index of a slot in all2DChestItems equals its
    /// chestSlotIndex.
    /// </summary>
    internal static ChestOpeningManager AddShelf(SceneObject parent)
    {
        var shelf = parent.AddWoodBoard(Palette.Oak);
        shelf.IsRaycastTarget = false;
        // The extra 12 leave a margin of 6 at both ends: three slots of 196 make 588, on a board
        // 600 wide.
        shelf.Area.SizeDelta = new(SlotWidth * SlotCount + 12, 64);
        var manager = shelf.Object.Add<ChestOpeningManager>();
        manager.EmptyShelfLabel = shelf.Object.AddLabel(LocIDs.None, TextStyle.Caption);
        manager.EmptyShelfLabel.Area.Fill(24, 4, 24, 4);
        manager.EmptyShelfLabel.Object.SetActive(false);
        for (var i = 0; i < SlotCount; i++)
            manager.all2DChestItems.Add(AddSlot(shelf.Object, i));
        return manager;
    }

    static UI_MainMenu_2DChestItem AddSlot(SceneObject shelf, int index)
    {
        // The third slot, with index 2, starts at 6 + 2 * 196 = 398 and ends at 594.
        var slotArea = shelf.AddArea($"Chest {index + 1}");
        slotArea.Place(Vector2.Zero, new(6 + index * SlotWidth, 0), new(SlotWidth, 240));
        // The transparent image makes the whole slot react to presses.
        slotArea.Object.Add<Image>(static image => image.Color = Color.Clear);
        return slotArea.Object.Add<UI_MainMenu_2DChestItem>(slot =>
        {
            slot.chestSlotIndex = index;
            // The button must sit on the same object as the slot, because SetLockState looks it up
            // there to turn presses on and off.
            slotArea.Object.Add<Button>(button => button.OnClick += slot.OnChestSelected);
            slot.noChestGroup = AddGroup("Empty");
            slot.noChestGroup.AddCustomPainting(static (canvas, area) =>
            {
                using var oval = Skia.Path(path => path.AddOval(area));
                canvas.Fill(oval, Skia.Hex("#3A1430").WithOpacity(0.4f));
            }, overhang: 4, "Shadow").Area.Place(new(0.5f, 0), new(0, 60), new(130, 14), new(0.5f, 0));

            slot.chestLockedGroup = AddGroup("Locked");
            AddChest(slot.chestLockedGroup);
            slot.lockedChestTimer = AddTimer(slot.chestLockedGroup, "padlock");

            slot.chestUnlockingGroup = AddGroup("Unlocking");
            // A chest that is still being unlocked moves gently: 1.2 degrees give a hop of 3 units
            // every 5 seconds, while the open chest below hops 10 units every 2.4 seconds.
            AddChest(slot.chestUnlockingGroup)
                .Object.Add<RattleAnimation>(static motion => (motion.IntervalSeconds, motion.MaxDegrees) = (5, 1.2f));
            slot.unlockingChestTimer = AddTimer(slot.chestUnlockingGroup, "sands-of-time");
            var pricePlate = slot.chestUnlockingGroup.AddPlate(Tone.Plum);
            pricePlate.Area.Place(new(1, 1), new(-4, -18), new(112, 50));
            pricePlate.Object.AddCoin()
                .Area.Place(new(0, 0.5f), new(8, 0), new(46), new(0.5f));
            slot.chestBuyAmount = pricePlate.Object.AddText("", TextStyle.Caption with { Size = 32 });
            slot.chestBuyAmount.Area.Fill(32, 2, 8, 2);

            slot.chestUnlockedGroup = AddGroup("Unlocked");
            slot.chestUnlockedGroup.AddCustomPainting(static (canvas, area) =>
            {
                canvas.DrawGlow(area.MidX, area.MidY, area.Width / 2, Skia.Hex("#FFE27A"), strength: 0.9f);
                canvas.DrawRays(area.MidX, area.MidY, area.Width / 2, Skia.Hex("#FFF3B0"),
                    rayCount: 14, strength: 0.6f);
            }, name: "Light").Area.Place(new(0.5f, 0), new(0, 0), new(330), new(0.5f, 0));
            slot.openImage = slot.chestUnlockedGroup.AddCutoutPicture("chest-wooden-open");
            slot.openImage.Area.Place(new(0.5f, 0), new(0, 54), new(190, 190), new(0.5f, 0));
            slot.openImage.Object
                .Add<RattleAnimation>(static motion => (motion.IntervalSeconds, motion.MaxDegrees) = (2.4f, 4));
            // This sign needs no field, because it shows whenever its group does.
            AddOpenNowSign(slot.chestUnlockedGroup);
            // A locked chest that needs no time can be opened at once.
            slot.openNowSign = AddOpenNowSign(slot.chestLockedGroup);
            var tapHintPlate = slot.chestLockedGroup.AddPlate(Tone.Gold);
            tapHintPlate.Area.Place(new(0.5f, 0), new(0, 128), new(SlotWidth - 8, 54), new(0.5f, 0));
            tapHintPlate.Object.AddLabel(LocIDs.ChestUnlock_TapToUnlock, TextStyle.Caption with { Size = 30 })
                .Area.Fill(8, 2, 8, 2);
            // UpdateTimer shows this hint only for a chest that takes time, and openNowSign only
            // for one that takes none, so the two don't appear together.
            slot.tapHint = tapHintPlate.Object;
            // AutoPlay is off because OnChestSelected starts the animation on a press.
            slotArea.Object.Add<TweenAnimator>(static animator =>
                (animator.AutoPlay, animator.Tween) = (false, new(CommonTweens.PopIn())));

            SceneObject AddGroup(string name)
            {
                var group = slotArea.Object.AddArea(name);
                group.Fill();
                return group.Object;
            }

            // Each closed chest is also added to closedImages, through which SetImages replaces
            // the wooden picture with the one for the rarity.
            ArtworkImage AddChest(SceneObject group)
            {
                var chest = group.AddCutoutPicture("chest-wooden");
                chest.Area.Place(new(0.5f, 0), new(0, 54), ChestSize, new(0.5f, 0));
                slot.closedImages.Add(chest);
                return chest;
            }
        });
    }

    static SceneObject AddOpenNowSign(SceneObject group)
    {
        var plate = group.AddPlate(Tone.Green);
        plate.Area.Place(new(0.5f, 0), new(0, 2), new(SlotWidth - 14, 60), new(0.5f, 0));
        plate.Object.AddLabel(LocIDs.Chests_OpenNow, TextStyle.Caption with { Size = 36 }).Area.Fill(14, 2, 14, 2);
        return plate.Object;
    }

    /// <summary>
    /// The icon is a child of the label, so hiding the label, as UpdateTimer does for chests
    /// without a waiting time, hides the icon too.
    /// </summary>
    static UILocLabelTextMesh AddTimer(SceneObject group, string iconName)
    {
        var timeLabel = group.AddLabel(LocIDs.Chests_Timer, TextStyle.Caption with { Size = 30 }, TextAlignment.Left);
        timeLabel.Area.Place(Vector2.Zero, new(50, 8), new(SlotWidth - 54, 48));
        timeLabel.Object.AddIcon(iconName).Area.Place(Vector2.Zero, new(-38, 6), new(34, 36));
        return timeLabel;
    }
}
