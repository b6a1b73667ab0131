using Korvu.Engine.Inputs;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.UI.Widgets;

/// <summary>Shows the widgets without the rest of the game, with commands such as <c>show buttons</c>.</summary>
static class WidgetExhibits
{
    [Exhibit("buttons")]
    static void Buttons(ExhibitRoom room)
    {
        Tone[] tones = [Tone.Gold, Tone.Green, Tone.Blue, Tone.Red, Tone.Plum];
        LocID[] texts = [LocIDs.Confirm_Next, LocIDs.Confirm_Yes, LocIDs.Settings_LinkAccount,
            LocIDs.Settings_Logout, LocIDs.Confirm_Cancel];
        string[] icons = ["paw-print", "check-mark", "big-gear", "cancel", "speaker"];
        string[] states = ["Normal", "Hovered", "Pressed", "Chosen", "Disabled"];
        for (var column = 0; column < states.Length; column++)
        {
            room.Screen.AddText(states[column], TextStyle.Caption).Area.Place(new(0, 1),
                new(60 + column * 300, -20), new(280, 50));
            for (var row = 0; row < tones.Length; row++)
            {
                var button = room.Screen.AddButton(texts[row], tones[row]);
                button.Area.Place(new(0, 1), new(60 + column * 300, -80 - row * 130), new(280, Theme.RowHeight));
                SetState(button, column);
                var icon = room.Screen.AddIconButton(icons[row], tones[row]);
                icon.Area.Place(new(1, 1), new(-60 - (4 - column) * 60, -80 - row * 130), icon.Area.SizeDelta);
                icon.Object.SetActive(column == 4);
            }
        }
        room.Screen.AddMainButton(LocIDs.Battle_Play, "fist").Area.Place(Vector2.Zero, new(60, 60), new(540, 198));
    }

    [Exhibit("materials")]
    static void Materials(ExhibitRoom room)
    {
        var screen = room.Screen;
        screen.AddPlanks(Palette.Lacquer, isUpright: true).Area.Place(new(0, 1), new(40, -40), new(520, 420));
        screen.AddRoof(Palette.Beam).Area.Place(new(0, 1), new(10, -20), new(580, 90));
        screen.AddFrame(LocIDs.Settings_Title, out _).Area.Place(new(0, 1), new(640, -80), new(600, 360));
        screen.AddHangingScroll(Palette.Rose).Area.Place(new(0, 1), new(1310, -50), new(240, 420));
        screen.AddHandScroll(Palette.Green).Area.Place(new(0, 1), new(1630, -90), new(240, 300));
        var x = 40;
        foreach (var color in (ReadOnlySpan<Color>)[Palette.Plum, Palette.Pine, Palette.Oak,
            Palette.Teal, Palette.Slate,
            Palette.Lilac, Palette.Orange])
        {
            screen.AddBoard(color, hasRivets: true).Area.Place(new(0, 1), new(x, -530), new(230, 90));
            x += 262;
        }
        x = 40;
        foreach (var color in (ReadOnlySpan<Color>)[Palette.Blue, Palette.Rose, Palette.Red,
            Palette.Amber, Palette.Green,
            Palette.Turquoise, Palette.Violet])
        {
            screen.AddCloth(color).Area.Place(new(0, 1), new(x, -660), new(230, 100));
            x += 262;
        }
        screen.AddPaper().Area.Place(Vector2.Zero, new(40, 60), new(300, 180));
        screen.AddPaper(Palette.Sunny).Area.Place(Vector2.Zero, new(370, 60), new(200, 180));
        screen.AddRope(14, sag: 20).Area.Place(Vector2.Zero, new(610, 180), new(420, 14));
        for (var i = 0; i < 3; i++)
            screen.AddLantern(new[] { Palette.Amber, Palette.Rose, Palette.Green }[i],
                "paw-print").Area.Place(Vector2.Zero,
                    new(640 + i * 150, 60), new(80, 90));
        screen.AddHangingBoard(Palette.Lacquer).Area.Place(Vector2.Zero, new(1120, 60), new(320, 90));
        screen.AddPainting(new ClothStrip(Palette.Green)).Area.Place(Vector2.Zero, new(1480, 80), new(400, 88));
    }

    [Exhibit("inputs")]
    static void Inputs(ExhibitRoom room)
    {
        var tabs = room.Screen.AddTabs(Palette.Turquoise, ("paw-print", LocIDs.Social_FriendsHeader),
            ("conversation", LocIDs.Social_RecentPlayersHeader),
            ("padlock", LocIDs.Social_BlockedPlayersHeader));
        tabs.Area.Place(new(0, 1), new(40, -30), new(1060, 96));
        tabs[2].AddTooltip(LocIDs.Social_NoBlocked);

        var board = room.Screen.AddFrame();
        board.Area.Place(new(0, 1), new(40, -170), new(1060, 860));
        var listArea = board.Object.AddArea();
        listArea.Fill(30, 30, 30, 30);
        var grid = listArea.Object.AddList(new(220, 150), cell =>
        {
            var slip = cell.AddPaper();
            slip.Area.Fill();
            slip.Object.Add<Button>();
            return slip.Object.AddText("", TextStyle.Number);
        }, (label, index) => label.SetTextDirectly($"{index + 1}"));
        grid.Count = 1100;
        grid.ScrollToCell(600, atOnce: true);

        var form = room.Screen.AddFrame(LocIDs.Settings_Title, out _, Palette.Amber);
        form.Area.Place(Vector2.One, new(-60, -60), new(680, 960));
        var column = form.Object.AddArea();
        column.Fill(Theme.Margin, Theme.Margin, Theme.Margin, 84);
        column.Object.Add<StackLayout>(stack => (stack.Spacing, stack.StretchesChildren) = (new(18), true));
        column.Object.AddSlider(0.7f);
        column.Object.AddToggle(LocIDs.Settings_Notifications, isOn: true);
        column.Object.AddToggle(LocIDs.Settings_MusicVolume);
        column.Object.AddTextField(LocIDs.AccountCreation_EnterUsername);
        column.Object.AddTextField(LocIDs.AccountCreation_EnterUsername).Text = "Nala";
        column.Object.AddBar(Tone.Green, 0.6f).Area.SizeDelta = new(100, 52);
        var row = column.Object.AddArea();
        row.SizeDelta = new(100, Theme.RowHeight);
        row.Object.AddIconButton("big-gear", Tone.Plum).AddTooltip(LocIDs.Settings_Title);
        var growingButton = row.Object.AddButton(LocIDs.Confirm_Next, Tone.Gold).WithShortcut(Engine.Inputs.Key.Enter);
        row.Object.AddIconButton("cancel", Tone.Red);
        row.Object.Add<StackLayout>(stack => (stack.IsRow, stack.Spacing, stack.GrowingChild) =
            (true, new(14), growingButton.Area));
    }

    [Exhibit("cast")]
    static void Characters(ExhibitRoom room)
    {
        var i = 0;
        foreach (var name in Creatures.Portraits.CharacterPictures.All.Keys)
        {
            var position = new Vector2(20 + i % 8 * 236, -10 - i / 8 * 356);
            room.Screen.AddCharacter(name, rimWidth: i % 3 == 0 ? 10 : 0)
                .Area.Place(new(0, 1), position, new(220, 300));
            room.Screen.AddText(name, TextStyle.Caption).Area.Place(new(0, 1),
                position - new Vector2(0, 304), new(220, 46));
            i++;
        }
        room.Screen.AddCreature(new()
        {
            fur = "Galaxy", eyes = "Bright", mouth = "Grin", clothes = "Tuxedo", headwear = "TopHat", accessory = "",
        }, Creatures.Portraits.Pose.Greeting)
            .Area.Place(new(0, 1), new(20 + 7 * 236, -722), new(220, 300));
    }

    [Exhibit("hub-frame")]
    static void HubFrame(ExhibitRoom room)
    {
        var topBar = room.Screen.AddTopBar();
        topBar.Zozove.SetTextDirectly("1,240");
        topBar.Essence.SetTextDirectly("385");
        topBar.FriendRequestCount.SetTextDirectly("2");
        room.Screen.AddNavigationBar(("shop", LocIDs.Shop_Title), ("card-random", LocIDs.Quests_Title),
            ("high-kick", LocIDs.Battle_Title),
            ("anvil", LocIDs.Armory_Title), ("sitting-dog", LocIDs.Armory_Kavomari)).SelectedIndex = 2;
        room.Screen.AddRoundPicture(out _).Area.Place(new(0, 1), new(40, -40), new(144, 144));
    }

    /// <summary>Puts a button into the state that its column shows.</summary>
    static void SetState(Button button, int column)
    {
        var target = (IPointerTarget)button;
        if (column is 1 or 2)
            target.OnPointerEnter(default);
        if (column == 2)
            target.OnPointerPress(default);
        (button.IsSelected, button.IsInteractable) = (column == 3, column != 4);
    }
}
