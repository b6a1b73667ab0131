/*
 * Lays out sample widgets at fixed coordinates, one screen for each method with the Exhibit
 * attribute. Such a method receives a room and adds widgets to its Screen through the extension
 * methods of WidgetExtensions, with made-up texts and amounts in place of player data. The
 * exhibits don't depend on each other and share just the two anchors below. PlaceTopLeft counts y
 * downwards from the top, while Place takes an anchor and counts y upwards, which is why offsets
 * from UpperRight are negative.
 */
using Korvu.Engine.Inputs;
using Korvu.Game.Creatures.Portraits;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.UI.Widgets;

/// <summary>
/// Widgets that developers can open without the rest of the game, for example with <c>show buttons</c>.
/// </summary>
static class WidgetExhibits
{
    static readonly Vector2 LowerLeft = Vector2.Zero, UpperRight = Vector2.One;

    [Exhibit("buttons")]
    static void Buttons(ExhibitWithoutServer room)
    {
        // The row number indexes tones, textIds and iconNames alike, so the three arrays must keep
        // the same length.
        Tone[] tones = [Tone.Gold, Tone.Green, Tone.Blue, Tone.Red, Tone.Plum];
        LocID[] textIds = [LocIDs.Confirm_Next, LocIDs.Confirm_Yes, LocIDs.Settings_LinkAccount,
            LocIDs.Settings_Logout, LocIDs.Confirm_Cancel];
        string[] iconNames = ["paw-print", "check-mark", "big-gear", "cancel", "speaker"];
        // SetState compares these exact words. A word it doesn't know would give a button that
        // looks normal.
        string[] states = ["Normal", "Hovered", "Pressed", "Selected", "Disabled"];
        for (var column = 0; column < states.Length; column++)
        {
            // Columns are 300 apart and buttons 280 wide, which leaves a gap of 20. The fifth
            // column starts at 60 + 4 * 300 = 1260.
            var x = 60 + column * 300;
            room.Screen.AddText(states[column], TextStyle.Caption).Area.PlaceTopLeft(x, 20, 280, 50);
            for (var row = 0; row < tones.Length; row++)
            {
                var button = room.Screen.AddButton(textIds[row], tones[row]);
                button.Area.PlaceTopLeft(x, 80 + row * 130, 280, Theme.ButtonHeight);
                SetState(button, states[column]);
            }
        }
        for (var row = 0; row < tones.Length; row++)
        {
            // The offsets match the rows of the text buttons: row 2 lies 80 + 2 * 130 = 340 below
            // the top in both loops. Icon buttons keep the size that AddIconButton gave them.
            var iconButton = room.Screen.AddIconButton(iconNames[row], tones[row]);
            iconButton.Area.Place(UpperRight, new(-60, -80 - row * 130), iconButton.Area.SizeDelta);
        }
        room.Screen.AddMainButton(LocIDs.Battle_Play, icon: "fist").Area.Place(LowerLeft, new(60, 60), new(540, 198));
    }

    [Exhibit("materials")]
    static void Materials(ExhibitWithoutServer room)
    {
        var screen = room.Screen;
        screen.AddPlanks(Palette.Lacquer, isUpright: true).Area.PlaceTopLeft(40, 40, 520, 420);
        // The roof spans x from 10 to 590 and the planks from 40 to 560, so it juts out 30 on both
        // sides and covers their upper edge at y = 40.
        screen.AddRoof(Palette.DarkLacquer).Area.PlaceTopLeft(10, 20, 580, 90);
        screen.AddFrame(LocIDs.Settings_Title, label: out _).Area.PlaceTopLeft(640, 80, 600, 360);
        screen.AddPaperScrollWithHorizontalRods(Palette.Rose).Area.PlaceTopLeft(1310, 50, 240, 420);
        screen.AddPaperScrollWithUprightRods(Palette.Green).Area.PlaceTopLeft(1630, 90, 240, 300);

        Color[] boardColors = [Palette.Plum, Palette.Pine, Palette.Oak, Palette.Teal, Palette.Slate,
            Palette.Lilac, Palette.Orange];
        // Boards are 230 wide and 262 apart, a gap of 32. The seventh ends at 40 + 6 * 262 + 230 =
        // 1842, so an eighth would reach 2104. The cloths below use the same columns.
        for (var i = 0; i < boardColors.Length; i++)
            screen.AddWoodBoard(boardColors[i], hasRivets: true).Area.PlaceTopLeft(40 + i * 262, 530, 230, 90);
        Color[] clothColors = [Palette.Blue, Palette.Rose, Palette.Red, Palette.Amber, Palette.Green,
            Palette.Turquoise, Palette.Violet];
        for (var i = 0; i < clothColors.Length; i++)
            screen.AddCloth(clothColors[i]).Area.PlaceTopLeft(40 + i * 262, 660, 230, 100);

        screen.AddPaper().Area.Place(LowerLeft, new(40, 60), new(300, 180));
        screen.AddPaper(Palette.PaleYellow).Area.Place(LowerLeft, new(370, 60), new(200, 180));
        screen.AddRope(thickness: 14, sag: 20).Area.Place(LowerLeft, new(610, 180), new(420, 14));
        Color[] lanternColors = [Palette.Amber, Palette.Rose, Palette.Green];
        // The lanterns start at x = 640, 790 and 940, all within the span of the rope above them,
        // which runs from 610 to 1030.
        for (var i = 0; i < lanternColors.Length; i++)
            screen.AddLantern(lanternColors[i], "paw-print")
                .Area.Place(LowerLeft, new(640 + i * 150, 60), new(80, 90));
        screen.AddHangingBoard(Palette.Lacquer).Area.Place(LowerLeft, new(1120, 60), new(320, 90));
        screen.AddPainting(new ClothStrip(Palette.Green)).Area.Place(LowerLeft, new(1480, 80), new(400, 88));
    }

    [Exhibit("inputs")]
    static void Inputs(ExhibitWithoutServer room)
    {
        var tabs = room.Screen.AddTabs(Palette.Turquoise, ("paw-print", LocIDs.Social_FriendsHeader),
            ("conversation", LocIDs.Social_RecentPlayersHeader),
            ("padlock", LocIDs.Social_BlockedPlayersHeader));
        tabs.Area.PlaceTopLeft(40, 30, 1060, 96);
        // Tabs are indexed in the order in which they were passed, so 2 is the tab with the
        // padlock.
        tabs[2].AddTooltip(LocIDs.Social_NoBlocked);

        var listFrame = room.Screen.AddFrame();
        listFrame.Area.PlaceTopLeft(40, 170, 1060, 860);
        var listArea = listFrame.Object.AddArea();
        listArea.Fill(30, 30, 30, 30);
        // addCellWidgets builds the content of a cell and returns its label, which fillCell then
        // receives together with the index to show. Indices start at 0, so the cell with index 600
        // reads 601.
        var list = listArea.Object.AddList(new(220, 150), addCellWidgets: cell =>
        {
            var paper = cell.AddPaper();
            paper.Area.Fill();
            paper.Object.Add<Button>();
            return paper.Object.AddText("", TextStyle.Number);
        }, fillCell: (label, index) => label.SetTextDirectly($"{index + 1}"));
        // The count comes before the scrolling, because cell 600 has to exist by then.
        list.Count = 1100;
        list.ScrollToCell(600, atOnce: true);

        var form = room.Screen.AddFrame(LocIDs.Settings_Title, label: out _, bandColor: Palette.Amber);
        form.Area.Place(UpperRight, new(-60, -60), new(680, 960));
        var formArea = form.Object.AddArea();
        // The title band is 96 high and centred 14 below the frame's upper edge, so it reaches 62
        // into the frame. The top margin of 84 keeps the first widget 22 clear of it.
        formArea.Fill(Theme.Margin, Theme.Margin, Theme.Margin, top: 84);
        formArea.Object.Add<StackLayout>(stack => (stack.Spacing, stack.StretchesChildren) = (new(18), true));
        formArea.Object.AddSlider(value: 0.7f);
        formArea.Object.AddToggle(LocIDs.Settings_Notifications, isOn: true);
        formArea.Object.AddToggle(LocIDs.Settings_MusicVolume);
        formArea.Object.AddTextField(LocIDs.AccountCreation_EnterUsername);
        formArea.Object.AddTextField(LocIDs.AccountCreation_EnterUsername).Text = "Nala";
        // The stack stretches its children across, so the width of 100 is nominal here and for
        // buttonRow below. The height is what counts.
        formArea.Object.AddBar(Tone.Green, amount: 0.6f).Area.SizeDelta = new(100, 52);
        var buttonRow = formArea.Object.AddArea();
        buttonRow.SizeDelta = new(100, Theme.ButtonHeight);
        buttonRow.Object.AddIconButton("big-gear", Tone.Plum).AddTooltip(LocIDs.Settings_Title);
        var wideButton = buttonRow.Object.AddButton(LocIDs.Confirm_Next, Tone.Gold).WithShortcut(Key.Enter);
        buttonRow.Object.AddIconButton("cancel", Tone.Red);
        // The layout comes last because it needs wideButton, which takes the space that the two
        // icon buttons leave.
        buttonRow.Object.Add<StackLayout>(stack => (stack.IsRow, stack.Spacing, stack.SpaceFillingChild) =
            (true, new(14), wideButton.Area));
    }

    [Exhibit("cast")]
    static void Characters(ExhibitWithoutServer room)
    {
        // 24 cells in 8 columns make 3 rows. The pictures take at most 23 of them, and the last is
        // kept for the Korvu.
        const int columnCount = 8, cellCount = 24;
        foreach (var (index, pictureName) in CharacterPictures.All.Keys.Take(cellCount - 1).Index())
        {
            // Indices 0, 3, 6 and so on get a rim, so that pictures with and without one stand
            // side by side.
            var hasRim = index % 3 == 0;
            var (x, y) = GetCellPosition(index);
            room.Screen.AddCutoutPicture(pictureName, rimWidth: hasRim ? 10 : 0).Area.PlaceTopLeft(x, y, 220, 300);
            room.Screen.AddText(pictureName, TextStyle.Caption).Area.PlaceTopLeft(x, y + 304, 220, 46);
        }
        var korvu = room.Screen.AddKorvu(new()
        {
            fur = "Galaxy", eyes = "Bright", mouth = "Grin", clothes = "Tuxedo", headwear = "TopHat", accessory = "",
        }, Pose.Greeting);
        // Index 23 is column 7 of row 2, so the position is (20 + 7 * 236, 10 + 2 * 356) = (1672,
        // 722). It stays the same if there are fewer than 23 pictures.
        var (korvuX, korvuY) = GetCellPosition(cellCount - 1);
        korvu.Area.PlaceTopLeft(korvuX, korvuY, 220, 300);

        // The remainder gives the column and the integer division gives the row. Index 10 is
        // column 2 of row 1, at (492, 366).
        static (float X, float Y) GetCellPosition(int index) =>
            (20 + index % columnCount * 236, 10 + index / columnCount * 356);
    }

    [Exhibit("hub-frame")]
    static void HubFrame(ExhibitWithoutServer room)
    {
        var topBar = room.Screen.AddTopBar();
        // AddTopBar starts the balances and the badge at 0. These samples show how longer numbers
        // fit.
        topBar.Zozove.SetTextDirectly("1,240");
        topBar.Essence.SetTextDirectly("385");
        topBar.FriendRequestCount.SetTextDirectly("2");
        var navigationBar = room.Screen.AddNavigationBar(("shop", LocIDs.Shop_Title),
            ("card-random", LocIDs.Quests_Title), ("high-kick", LocIDs.Battle_Title), ("anvil", LocIDs.Armory_Title),
            ("sitting-dog", LocIDs.Armory_Kavomari));
        // Destinations count from 0 in the order passed, so this selects the battle.
        navigationBar.SelectedIndex = 2;
        room.Screen.AddRoundPicture(picture: out _).Area.PlaceTopLeft(40, 40, 144, 144);
    }

    /// <summary>
    /// Puts a button into a state for display. Hovering and pressing go through the button's own
    /// pointer handlers, as there is no pointer to cause them; the other states are plain
    /// properties.
    /// </summary>
    static void SetState(Button button, string state)
    {
        var pointerTarget = (IPointerTarget)button;
        // A pressed button is also a hovered one, so the pointer enters before it presses. No
        // release or exit follows, and the button keeps the look.
        if (state is "Hovered" or "Pressed")
            pointerTarget.OnPointerEnter(default);
        if (state == "Pressed")
            pointerTarget.OnPointerPress(default);
        (button.IsSelected, button.IsInteractable) = (state == "Selected", state != "Disabled");
    }
}
