using Korvu.Engine.Inputs;
using Korvu.Engine.Text;

namespace Korvu.Game.Screens.Settings;

// The settings look like a cabinet with musical instruments, and the account looks like a book beside it.
public sealed partial class PNL_Settings
{
    const float BenchTop = 910;

    /// <summary>The letter stands for the language on small flags, which have no room for its name.</summary>
    static readonly (LocLanguages Language, string Name, string Letter)[] Languages =
    [
        (LocLanguages.English, "English", "A"), (LocLanguages.German, "Deutsch", "ß"),
        (LocLanguages.Italian, "Italiano", "È"),
        (LocLanguages.Spanish, "Español", "Ñ"), (LocLanguages.Hindi, "हिन्दी", "अ"),
    ];

    readonly List<UILocLabelTextMesh> otherLanguageLetters = [];

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_Settings>(Hub_UIPanelIds.SettingsPopup, static panel =>
        {
            // The player can change the language once per second.
            panel.languageChangeTimer = 1;
            var frame = panel.AddPopupArea(new(1920, 1080));
            AddBench(frame);
            panel.AddFooter(frame);
            panel.AddCabinet(frame);
            panel.AddAccountSection(frame);
            frame.AddCloseButton(panel.UI_ClosePopup_Cancel).Area.AnchoredPosition = new(-28, -24);
            panel.AddDeletionQuestion(frame);
        });

    static void AddBench(SceneObject frame)
    {
        var front =
            frame.AddPainting(new WoodPlanks(Palette.Oak)
            {
                CornerRadius = 0, PlankWidth = 160, ShadowSize = 0,
            }, "Front");
        front.Area.FillPart(Vector2.Zero, new(1, 0), -700, -60, -700, -(1080 - BenchTop - 60));
        var top = frame.AddPainting(
            new WoodPlanks(Palette.Honey) { CornerRadius = 0, PlankWidth = 90, ShadowSize = 10 }, "Top");
        top.Area.FillPart(Vector2.Zero, new(1, 0), -700, 1080 - BenchTop - 70, -700, -(1080 - BenchTop));
    }

    void AddFooter(SceneObject frame)
    {
        privacyPolicyButton = AddLegalButton(110, 236, LocIDs.Privacy_Policy);
        termsOfServiceButton = AddLegalButton(372, 286, LocIDs.Terms_Of_Service);
        var hint = frame.AddLabel(0, TextStyle.Caption);
        hint.Area.PlaceTopLeft(700, 1004, 520, 52);
        hint.Set(LocIDs.Settings_FullScreen, [$"{Key.F11}"]);
        playerIdLoc = frame.AddText("", TextStyle.Caption, TextAlignment.Right);
        playerIdLoc.Area.PlaceTopLeft(1640, 1004, 220, 52);

        Button AddLegalButton(float x, float width, LocID text)
        {
            var paper = frame.AddPaper();
            paper.Area.PlaceTopLeft(x, 1006, width, 58);
            paper.Object.AddRopes(26, 8);
            paper.Object.AddLabel(text, TextStyle.Heading with { Size = 36 }).Area.Fill(12, 4, 12, 2);
            return paper.Object.Add<Button>();
        }
    }

    void AddCabinet(SceneObject frame)
    {
        var cabinet = frame.AddPlanks(Color.Parse("#98364E"), isUpright: true);
        cabinet.Area.PlaceTopLeft(70, 136, 1116, BenchTop + 28 - 136);
        var pot = frame.AddCharacter("teapot");
        pot.Area.PlaceTopLeft(120, 20, 130, 90);
        frame.AddRoof(Palette.Beam).Area.PlaceTopLeft(34, 62, 1188, 108);
        (masterVolumeButton, masterVolumeOnIcon, masterVolumeOffIcon, _) =
            AddInstrument(frame, 106, LocIDs.Settings_MasterVolume, "drum", 244, "#FF7A4A", "#FFE08A");
        (musicVolumeButton, musicVolumeOnIcon, musicVolumeOffIcon, _) =
            AddInstrument(frame, 464, LocIDs.Settings_MusicVolume, "lute", 292, "#2F9FD8", "#C4F4FF");
        (notifcationButton, notificationOnIcon, notificationOffIcon, notificationSlider) =
            AddInstrument(frame, 822, LocIDs.Settings_Notifications, "bell", 236, "#F0803A", "#FFF0A8");
        var title = frame.AddTitleBand(LocIDs.Settings_Title, Palette.Amber, 88);
        title.Background.PlaceTopLeft(348, 62, 560, 122);
        AddLanguages(frame);
    }

    /// <summary>Adds a switch with a picture of an instrument, which sleeps while the switch is off.</summary>
    (Button Button, SceneObject OnPicture, SceneObject OffPicture, Settings_Item_Toggle Switch) AddInstrument(
        SceneObject frame, float x, LocID name, string instrument, float instrumentHeight,
        string darkColor, string lightColor)
    {
        var niche = frame.AddArea("Instrument");
        niche.PlaceTopLeft(x - 6, 214, 340, 462);
        niche.Object.Add<Image>(image => image.Color = Color.Clear);
        var onPicture = AddPicture("On", darkColor, lightColor, Color.White);
        onPicture.AddIcon(instrument == "drum" ? "musical-score" : "double-quaver").Area.PlaceTopLeft(36, 62, 62, 62);
        onPicture.AddIcon("musical-notes").Area.PlaceTopLeft(244, 150, 62, 62);
        var offPicture = AddPicture("Off", "#4A3A78", "#7A62A8", Color.Parse("#8A74AE"));
        offPicture.AddText("Zz", TextStyle.Number).Area.PlaceTopLeft(228, 44, 90, 80);

        var plate = niche.Object.AddPaper();
        plate.Area.PlaceTopLeft(0, 318, 340, 144);
        plate.IsRaycastTarget = false;
        plate.Object.AddLabel(name, TextStyle.Heading with { Size = 44 }).Area.Fill(14, 74, 14, 6);
        var toggle = AddSwitch(plate.Object);
        toggle.Area.PlaceTopLeft(94, 76, 152, 56);
        niche.Object.Add<SwitchSynchronizer>(synchronizer =>
            (synchronizer.OnPicture, synchronizer.Toggle) = (onPicture, toggle));
        var button = niche.Object.Add<Button>(static button => button.IsToggle = true);
        return (button, onPicture, offPicture, toggle);

        SceneObject AddPicture(string state, string darkHex, string lightHex, Color tint)
        {
            var isOn = state == "On";
            var background =
                niche.Object.AddPainting(new Niche(Color.Parse(darkHex), Color.Parse(lightHex), isOn), state);
            background.IsRaycastTarget = false;
            background.Area.PlaceTopLeft(6, 0, 328, 310);
            var character = background.Object.AddCharacter(instrument);
            character.Area.Place(new(0.5f, 0), new(isOn ? 0 : -10, 18), new(300, instrumentHeight));
            character.Color = tint;
            character.Object.Add<RiseAnimation>(rise => rise.Distance = 24);
            return background.Object;
        }
    }

    static Settings_Item_Toggle AddSwitch(SceneObject parent)
    {
        var track = parent.AddImage(WidgetSprites.BarBackground, "Switch");
        var knobRange = track.Object.AddArea("Run");
        knobRange.Fill(28, 0, 28);
        var filled = knobRange.Object.AddImage(WidgetSprites.BarFilling(Tone.Green), "Filled");
        filled.Area.FillPart(Vector2.Zero, Vector2.One, -22, 6, -22, 6);
        var knob = knobRange.Object.AddImage(WidgetSprites.ButtonFace(Tone.Gold), "Knob");
        knob.Area.Place(new(0, 0.5f), default, new(74), new(0.5f));
        var slider = track.Object.Add<Slider>(slider => (slider.FilledPart, slider.Handle) = (filled.Area, knob.Area));
        return track.Object.Add<Settings_Item_Toggle>(toggle => toggle.uiSlider = slider);
    }

    void AddLanguages(SceneObject frame)
    {
        var board =
            frame.AddPainting(new WoodBoard(Color.Parse("#7A2E48")) { Thickness = 0, ShadowSize = 0 }, "Languages");
        board.Area.PlaceTopLeft(98, 698, 1060, 206);
        board.Object.Add<Settings_Language>();
        changeLanguageButton = board.Object.AddIconButton("conversation", Tone.Blue);
        changeLanguageButton.IsToggle = true;
        changeLanguageButton.Area.PlaceTopLeft(46, 20, 104, 116);
        board.Object.AddLabel(LocIDs.Settings_Language, TextStyle.Caption).Area.PlaceTopLeft(4, 140, 190, 52);
        var blocker = changeLanguageButton.Object.AddIcon("sands-of-time");
        blocker.Area.PlaceTopLeft(14, 8, 76, 76);
        lanageChangeBlocker = blocker.Object;
        languageChangeSlideTimer = changeLanguageButton.Object.AddImage(WidgetSprites.Disc(Tone.Blue), "Timer");
        languageChangeSlideTimer.FillDirection = FillDirection.Clockwise;
        languageChangeSlideTimer.Color = Color.White.WithAlpha(0.55f);
        languageChangeSlideTimer.Area.PlaceTopLeft(0, 0, 104, 104);
        blocker.Object.SiblingIndex = changeLanguageButton.Object.Children.Count - 1;

        var clothesline = board.Object.AddArea("Line");
        clothesline.PlaceTopLeft(200, 8, 846, 190);
        clothesline.Object.Add<Image>(static clickArea => clickArea.Color = Color.Clear);
        // The whole clothesline opens the list of languages, because many players click on the current language.
        clothesline.Object.Add<Button>(button => button.OnClick += () => changeLanguageButton.Click());
        clothesline.Object.AddRope(11, sag: 12).Area.PlaceTopLeft(0, 26, 846, 12);
        foreach (var x in (ReadOnlySpan<float>)[10, 126, 614, 730])
        {
            var letter = AddFlag(x, 106, 118, languageUnselectedColour)
                .AddText("", TextStyle.Heading with { Size = 54, Color = Color.White });
            letter.Area.Fill(8, 22, 8, 12);
            otherLanguageLetters.Add(letter);
        }
        AddFlag(244, 358, 146, languageSelectedColour).AddLabel(LocIDs.Settings_LanguageName, TextStyle.Title)
            .Area.Fill(20, 26, 20, 10);
        languageDropdown = board.Object.AddCustomPainting(static (canvas, area) =>
        {
            using var cover = Skia.RoundRect(area, 14);
            canvas.DrawWood(cover, Skia.Hex("#7A2E48"), outlineWidth: 0);
        }, name: "List").Object;
        RectTransform.Of(languageDropdown).PlaceTopLeft(196, 8, 854, 190);
        languageDropdown.AddRope(11, sag: 12).Area.PlaceTopLeft(8, 34, 846, 12);
        for (var i = 0; i < Languages.Length; i++)
        {
            var (language, name, _) = Languages[i];
            var option = languageDropdown.AddPainting(new ClothSheet(languageUnselectedColour), name);
            option.Area.PlaceTopLeft(16 + i * 168, 40, 156, 136);
            option.Object.AddText(name, TextStyle.Caption with { Size = 36 }).Area.Fill(8, 34, 8, 14);
            var mark = option.Object.AddIcon("paw-print");
            mark.Area.Place(new(0.5f, 0), new(0, 14), new(34, 34));
            var button = option.Object.Add<Button>();
            button.OnClick += () => UI_LanguageChanged((int)language);
            AddPegs(option);
            languageDropdownOptions.Add(new(language, option, mark.Object));
        }
        languageDropdown.SetActive(false);

        SceneObject AddFlag(float x, float width, float height, Color color)
        {
            var flag =
                clothesline.Object.AddPainting(new ClothSheet(color)
                {
                    PointLength = 18, Folds = 2, HasSeam = false,
                }, "Flag");
            flag.IsRaycastTarget = false;
            flag.Area.PlaceTopLeft(x, 32, width, height);
            AddPegs(flag);
            return flag.Object;
        }

        static void AddPegs(Painting cloth)
        {
            foreach (var x in (ReadOnlySpan<float>)[18, cloth.Area.SizeDelta.X - 32])
            {
                var peg = cloth.Object.AddCustomPainting(
                    static (canvas, area) => canvas.DrawPeg(area.MidX, area.Top, area.Height), 8, "Peg");
                peg.IsRaycastTarget = false;
                peg.Area.PlaceTopLeft(x, -18, 14, 38);
            }
        }
    }

    /// <summary>Shows the letters of all other languages on the small flags beside the chosen language.</summary>
    void ShowOtherLanguages(LocLanguages chosen)
    {
        foreach (var (letter, other) in otherLanguageLetters.Zip(Languages.Where(entry => entry.Language != chosen)))
            letter.SetTextDirectly(other.Letter);
    }

    void AddAccountSection(SceneObject frame)
    {
        var section = frame.AddArea("Account");
        section.PlaceTopLeft(1240, 0, 640, 960);
        accountLinkingSection = section.Object;
        section.Object.AddCharacter("tinker").Area.PlaceTopLeft(40, 30, 500, 400);
        var book =
            section.Object.AddPainting(new WoodBoard(Palette.Turquoise)
            {
                CornerRadius = 30, Thickness = 12, ShadowSize = 30,
            }, "Book");
        book.Area.PlaceTopLeft(16, 402, 600, 530);
        book.Object.LocalAngles = new(0, 0, -1.2f);
        var page = book.Object.AddPaper();
        page.Area.Fill(22, 22, 22, 20);
        var photo = page.Object.AddPainting(new PaperSheet(Color.White) { CornerRadius = 6 }, "Photo");
        photo.Area.PlaceTopLeft(26, 20, 164, 176);
        photo.Object.LocalAngles = new(0, 0, 5);
        photo.Object.AddCustomPainting(static (canvas, area) =>
        {
            using var sky = Skia.RoundRect(area, 4);
            canvas.Fill(sky, Skia.Hex("#9FE0FF"), Skia.Hex("#3F9FE0"));
        }).Area.Fill(14, 34, 14, 14);
        portrait = photo.Object.AddKorvu();
        portrait.Area.Fill(16, 34, 16, 26);
        playerName = page.Object.AddText("", TextStyle.Heading with { Size = 66 }, TextAlignment.Left);
        playerName.Area.PlaceTopLeft(228, 28, 316, 84);
        page.Object.AddCustomPainting(Skia.DrawTick, 14, "Tick").Area.PlaceTopLeft(228, 126, 46, 46);
        page.Object.AddLabel(LocIDs.Settings_SignedIn, TextStyle.Heading with
        {
            Size = 42,
            Color = Color.Parse("#2C7A4A"),
        }, TextAlignment.Left).Area.PlaceTopLeft(286, 118, 260, 60);
        linkAccountButton = page.Object.AddButton(LocIDs.Settings_LinkAccount, Tone.Blue);
        linkAccountButton.Area.PlaceTopLeft(36, 208, 484, 90);
        switchAccountButton = page.Object.AddButton(LocIDs.SignIn_SwitchAccount, Tone.Plum);
        switchAccountButton.Area.PlaceTopLeft(36, 320, 484, 90);
        var deleteArea = page.Object.AddArea("Delete");
        deleteArea.PlaceTopLeft(70, 428, 416, 54);
        deleteArea.Object.Add<Image>(image => image.Color = Color.Clear);
        deleteArea.Object.AddLabel(LocIDs.DeleteAccount_Button,
            TextStyle.Heading with { Size = 36, Color = Color.Parse("#C2303E") });
        deleteAccountButton = deleteArea.Object.Add<Button>();
    }

    /// <summary>
    /// Adds the popup that asks before the account is deleted. Its confirm button works only after a few seconds.
    /// </summary>
    void AddDeletionQuestion(SceneObject frame)
    {
        var overlay = frame.AddArea("Account deletion");
        overlay.Fill();
        deleteAccountPanel = overlay.Object;
        deleteAccountPanel.AddScrim();
        var popupArea = deleteAccountPanel.AddArea("Stand");
        popupArea.SizeDelta = new(820, 560);
        popupArea.AnchoredPosition = new(0, -110);
        var board = popupArea.Object.AddFrame(LocIDs.DeleteAccountWarning_Title, out var title, Palette.Red);
        board.Area.Fill();
        title.Background.SizeDelta = new(760, 98);
        board.AddCharacterBehind("leaver", 0, 400);
        board.Object.AddLabel(LocIDs.DeleteAccountWarning_Desc, TextStyle.PopupText)
            .Area.Fill(Theme.Margin, 66, Theme.Margin, 60);
        var buttons = board.Object.AddButtonRow();
        cancelAccountDeleteButton = buttons.AddButton(LocIDs.Confirm_Cancel, Tone.Green).WithShortcut(Key.Escape);
        confirmAccountDeleteButton = buttons.AddButton(LocIDs.DeleteAccount_Button, Tone.Red);
        var blocker =
            confirmAccountDeleteButton.Object.AddPainting(new ButtonFace(Tone.Stone, Theme.ButtonRadius), "Blocker");
        blocker.Area.Fill(0, Theme.ButtonDepth);
        deleteAccountBlocker = blocker.Object;
        blocker.Object.AddIcon("sands-of-time").Area.Place(new(0.36f, 0.5f), default, new(62, 62), new(0.5f));
        ableToDeleteTimer = blocker.Object.AddText("", TextStyle.Number);
        ableToDeleteTimer.Area.FillPart(new(0.45f, 0), new(0.75f, 1));
        deleteAccountPanel.SetActive(false);
    }
}
