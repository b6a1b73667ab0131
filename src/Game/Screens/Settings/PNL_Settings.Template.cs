/*
 * Builds the settings panel: a bench, a footer, a cabinet with three switches and the languages,
 * an account book and a hidden question about deleting the account. Template calls the Add methods
 * from back to front, and they store the controls in fields for the rest of the panel. Hardly any
 * click handlers are attached here; the exceptions are the language options, the line of pennants
 * and the close button. Positions are fixed in a frame of 1920 by 1080, so moving one part often
 * means moving its neighbours.
 */
using Korvu.Engine.Inputs;
using Korvu.Engine.Text;

namespace Korvu.Game.Screens.Settings;

// The settings look like a cabinet with musical instruments, and the account looks like a book beside it.
public sealed partial class PNL_Settings
{
    /// <summary>
    /// Measured from the top of the frame. The bench and the height of the cabinet depend on it, so
    /// they move together.
    /// </summary>
    const float BenchTopY = 910;

    /// <summary>
    /// The order here is the order of the options in the list and of the letters on the pennants.
    /// AddLanguages has room for exactly five: a new entry needs a new layout and one more small
    /// pennant.
    /// </summary>
    static readonly (LocLanguages Language, string Name, string TypicalLetter)[] Languages =
    [
        (LocLanguages.English, "English", "A"), (LocLanguages.German, "Deutsch", "ß"),
        (LocLanguages.Italian, "Italiano", "È"),
        (LocLanguages.Spanish, "Español", "Ñ"), (LocLanguages.Hindi, "हिन्दी", "अ"),
    ];

    // Each language that is not selected appears as a small pennant with its typical letter.
    readonly List<UILocLabelTextMesh> smallPennantLabels = [];

    /// <summary>
    /// The order of the calls is the drawing order. The bench must come first, and the deletion
    /// question last, so that it covers everything else, including the close button.
    /// </summary>
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_Settings>(Hub_UIPanelIds.SettingsPopup, static panel =>
        {
            panel.languageChangeTimer = 1;
            var frame = panel.AddContentRoot(new(1920, 1080));
            AddBench(frame);
            panel.AddFooter(frame);
            panel.AddCabinet(frame);
            panel.AddAccountSection(frame);
            frame.AddCloseButton(panel.UI_ClosePopup_Cancel).Area.AnchoredPosition = new(-28, -24);
            panel.AddAccountDeletionQuestion(frame);
        });

    /// <summary>
    /// Both parts start 700 left of the frame and end 700 right of it (-700 + 3320 = 1920 + 700),
    /// so the bench continues on screens wider than the frame. The top is added second and covers
    /// the upper 10 units of the front.
    /// </summary>
    static void AddBench(SceneObject frame)
    {
        var benchFront = frame.AddPainting(
            new WoodPlanks(Palette.Oak) { CornerRadius = 0, PlankWidth = 160, ShadowSize = 0 }, "Front");
        benchFront.Area.PlaceTopLeft(-700, BenchTopY + 60, 3320, 170);
        var benchTop = frame.AddPainting(
            new WoodPlanks(Palette.Honey) { CornerRadius = 0, PlankWidth = 90, ShadowSize = 10 }, "Top");
        benchTop.Area.PlaceTopLeft(-700, BenchTopY, 3320, 70);
    }

    void AddFooter(SceneObject frame)
    {
        privacyPolicyButton = AddLegalButton(x: 110, width: 236, LocIDs.Privacy_Policy);
        termsOfServiceButton = AddLegalButton(x: 372, width: 286, LocIDs.Terms_Of_Service);
        // Created without a text id because the text has a placeholder, which is filled with the
        // name of the key below.
        var fullScreenHint = frame.AddLabel(textId: 0, TextStyle.Caption);
        fullScreenHint.Area.PlaceTopLeft(700, 1004, 520, 52);
        fullScreenHint.Set(LocIDs.Settings_FullScreen, [$"{Key.F11}"]);
        // Empty until the panel writes the player's id into it.
        playerIdLoc = frame.AddText("", TextStyle.Caption, TextAlignment.Right);
        playerIdLoc.Area.PlaceTopLeft(1640, 1004, 220, 52);

        // Makes a sheet of paper that hangs on ropes and works as a button. The caller stores it
        // in a field, as no handler is attached here.
        Button AddLegalButton(float x, float width, LocID textId)
        {
            var paper = frame.AddPaper();
            paper.Area.PlaceTopLeft(x, 1006, width, 58);
            paper.Object.AddRopesAbove(length: 26, thickness: 8);
            paper.Object.AddLabel(textId, TextStyle.PaperTitle with { Size = 36 })
                .Area.Fill(left: 12, bottom: 4, right: 12, top: 2);
            return paper.Object.Add<Button>();
        }
    }

    void AddCabinet(SceneObject frame)
    {
        var cabinet = frame.AddPlanks(Color.Parse("#98364E"), isUpright: true);
        // The height is worked out so that the cabinet ends 28 below the upper edge of the bench
        // and seems to stand on it: 136 + 802 = 938.
        cabinet.Area.PlaceTopLeft(70, 136, 1116, BenchTopY + 28 - 136);
        var teapot = frame.AddCutoutPicture("teapot");
        teapot.Area.PlaceTopLeft(120, 20, 130, 90);
        // Added after the teapot, whose lowest 48 units it hides, so the pot seems to stand behind
        // the roof.
        frame.AddRoof(Palette.DarkLacquer).Area.PlaceTopLeft(34, 62, 1188, 108);
        (masterVolumeButton, masterVolumeOnIcon, masterVolumeOffIcon, _) =
            AddInstrumentSwitch(frame, x: 106, LocIDs.Settings_MasterVolume, "drum", instrumentHeight: 244,
                darkNicheColor: "#FF7A4A", lightNicheColor: "#FFE08A");
        (musicVolumeButton, musicVolumeOnIcon, musicVolumeOffIcon, _) =
            AddInstrumentSwitch(frame, x: 464, LocIDs.Settings_MusicVolume, "lute", instrumentHeight: 292,
                darkNicheColor: "#2F9FD8", lightNicheColor: "#C4F4FF");
        (notifcationButton, notificationOnIcon, notificationOffIcon, notificationSlider) =
            AddInstrumentSwitch(frame, x: 822, LocIDs.Settings_Notifications, "bell", instrumentHeight: 236,
                darkNicheColor: "#F0803A", lightNicheColor: "#FFF0A8");
        var title = frame.AddTitleOnBand(LocIDs.Settings_Title, Palette.Amber, textSize: 88);
        title.ParentArea.PlaceTopLeft(348, 62, 560, 122);
        AddLanguages(frame);
    }

    (Button Button, SceneObject OnPicture, SceneObject OffPicture, Settings_Item_Toggle Switch) AddInstrumentSwitch(
        SceneObject frame, float x, LocID nameId, string instrument, float instrumentHeight,
        string darkNicheColor, string lightNicheColor)
    {
        // The area starts 6 left of x and is 340 wide, while the pictures are inset by 6 and begin
        // exactly at x. Neighbours are 358 apart, which leaves a gap of 18.
        var niche = frame.AddArea("Instrument");
        niche.PlaceTopLeft(x - 6, 214, 340, 462);
        // The pictures and the paper ignore the pointer, so this invisible image makes the whole
        // instrument one click surface.
        niche.Object.Add<Image>(clickArea => clickArea.Color = Color.Clear);
        // Both pictures occupy the same place and both start out active. The caller stores them so
        // that the panel can show the one that fits the setting.
        var onPicture = AddPicture("On", darkNicheColor, lightNicheColor, Color.White);
        onPicture.AddIcon(instrument == "drum" ? "musical-score" : "double-quaver").Area.PlaceTopLeft(36, 62, 62, 62);
        onPicture.AddIcon("musical-notes").Area.PlaceTopLeft(244, 150, 62, 62);
        // The off state has the same purple colours for all instruments; the colours passed in
        // apply to the on state alone.
        var offPicture = AddPicture("Off", "#4A3A78", "#7A62A8", Color.Parse("#8A74AE"));
        offPicture.AddText("Zz", TextStyle.Number).Area.PlaceTopLeft(228, 44, 90, 80);

        var namePaper = niche.Object.AddPaper();
        namePaper.Area.PlaceTopLeft(0, 318, 340, 144);
        namePaper.IsRaycastTarget = false;
        // The bottom margin of 74 in a paper 144 high ends the name at 70, just above the switch
        // at 76.
        namePaper.Object.AddLabel(nameId, TextStyle.PaperTitle with { Size = 44 })
            .Area.Fill(left: 14, bottom: 74, right: 14, top: 6);
        var toggle = AddSwitch(namePaper.Object);
        toggle.Area.PlaceTopLeft(94, 76, 152, 56);
        niche.Object.Add<SwitchSynchronizer>(synchronizer =>
            (synchronizer.PictureWhenOn, synchronizer.Toggle) = (onPicture, toggle));
        // Without this, a double click would switch the setting and at once switch it back.
        var button = niche.Object.Add<Button>(static button => button.DoubleClickCountsOnce = true);
        return (button, onPicture, offPicture, toggle);

        SceneObject AddPicture(string state, string darkHex, string lightHex, Color tint)
        {
            // The state decides more than the colours: rays shine just behind an instrument that
            // is on, and one that is off stands 10 further left.
            var isOn = state == "On";
            var background =
                niche.Object.AddPainting(new Niche(Color.Parse(darkHex), Color.Parse(lightHex), isOn), state);
            background.IsRaycastTarget = false;
            background.Area.PlaceTopLeft(6, 0, 328, 310);
            var instrumentPicture = background.Object.AddCutoutPicture(instrument);
            instrumentPicture.Area.Place(new(0.5f, 0), new(isOn ? 0 : -10, 18), new(300, instrumentHeight));
            instrumentPicture.Color = tint;
            instrumentPicture.Object.Add<RiseAnimation>(rise => rise.Distance = 24);
            return background.Object;
        }
    }

    /// <summary>
    /// Builds a switch from a slider. The caller must give the track its size; the parts inside
    /// follow it through their anchors.
    /// </summary>
    static Settings_Item_Toggle AddSwitch(SceneObject parent)
    {
        var track = parent.AddImage(WidgetSprites.BarBackground, "Switch");
        var knobRange = track.Object.AddArea("Run");
        // The knob's centre moves within this range, so the inset of 28 keeps it away from the
        // ends of the track.
        knobRange.Fill(left: 28, right: 28);
        var filling = knobRange.Object.AddImage(WidgetSprites.BarFilling(Tone.Green), "Filled");
        // Extends 22 past the range on both sides, which leaves 28 - 22 = 6 units to the ends of
        // the track, the same as above and below.
        filling.Area.SetAnchorsAndMargins(Vector2.Zero, Vector2.One, left: -22, bottom: 6, right: -22, top: 6);
        var knob = knobRange.Object.AddImage(WidgetSprites.ButtonFace(Tone.Gold), "Knob");
        knob.Area.Place(new(0, 0.5f), position: default, new(74), pivot: new(0.5f));
        // The slider moves the handle and resizes the filling, so both have to exist before it.
        var slider = track.Object.Add<Slider>(slider =>
            (slider.FilledPart, slider.Handle) = (filling.Area, knob.Area));
        return track.Object.Add<Settings_Item_Toggle>(toggle => toggle.uiSlider = slider);
    }

    /// <summary>
    /// Builds two views in the same place: a line with pennants for the closed state, and over it
    /// the list with an option for each language, which starts hidden.
    /// </summary>
    void AddLanguages(SceneObject frame)
    {
        var board =
            frame.AddPainting(new WoodBoard(Color.Parse("#7A2E48")) { Thickness = 0, ShadowSize = 0 }, "Languages");
        board.Area.PlaceTopLeft(98, 698, 1060, 206);
        board.Object.Add<Settings_Language>();
        changeLanguageButton = board.Object.AddIconButton("conversation", Tone.Blue);
        changeLanguageButton.DoubleClickCountsOnce = true;
        changeLanguageButton.Area.PlaceTopLeft(46, 20, 104, 116);
        board.Object.AddLabel(LocIDs.Settings_Language, TextStyle.Caption).Area.PlaceTopLeft(4, 140, 190, 52);
        var blocker = changeLanguageButton.Object.AddIcon("sands-of-time");
        blocker.Area.PlaceTopLeft(14, 8, 76, 76);
        lanageChangeBlocker = blocker.Object;
        // A half-transparent disc over the button that fills clockwise, so that it can show how
        // much of a waiting time has passed.
        languageChangeSlideTimer = changeLanguageButton.Object.AddImage(WidgetSprites.Disc(Tone.Blue), "Timer");
        languageChangeSlideTimer.FillDirection = FillDirection.Clockwise;
        languageChangeSlideTimer.Color = Color.White.WithAlpha(0.55f);
        languageChangeSlideTimer.Area.PlaceTopLeft(0, 0, 104, 104);
        // The timer was added after the hourglass and would cover it, so the hourglass moves to
        // the last place among the button's children.
        blocker.Object.SiblingIndex = changeLanguageButton.Object.Children.Count - 1;

        var clothesline = board.Object.AddArea("Line");
        clothesline.PlaceTopLeft(200, 8, 846, 190);
        // The pennants ignore the pointer, so clicks on them land on this invisible image.
        clothesline.Object.Add<Image>(static clickArea => clickArea.Color = Color.Clear);
        // Many players click on the current language instead of the button.
        clothesline.Object.Add<Button>(button => button.OnClick += () => changeLanguageButton.Click());
        clothesline.Object.AddRope(thickness: 11, sag: 12).Area.PlaceTopLeft(0, 26, 846, 12);
        // The gap between 126 + 106 = 232 and 614 is left for the large pennant, which takes 244
        // to 602 with 12 free on each side. Four small pennants suit five languages, one of which
        // is selected.
        foreach (var x in (ReadOnlySpan<float>)[10, 126, 614, 730])
        {
            var label = AddPennant(x, width: 106, height: 118, languageUnselectedColour)
                .AddText("", TextStyle.PaperTitle with { Size = 54, Color = Color.White });
            label.Area.Fill(left: 8, bottom: 22, right: 8, top: 12);
            // The labels stay empty until ShowOtherLanguagesOnPennants fills them, in this order
            // from left to right.
            smallPennantLabels.Add(label);
        }
        AddPennant(x: 244, width: 358, height: 146, languageSelectedColour)
            .AddLabel(LocIDs.Settings_LanguageName, TextStyle.Title)
            .Area.Fill(left: 20, bottom: 26, right: 20, top: 10);
        // The wood has the colour of the board and is slightly wider than the line, so the open
        // list hides the pennants completely.
        languageDropdown = board.Object.AddCustomPainting(static (canvas, area) =>
        {
            using var background = Skia.RoundRect(area, radius: 14);
            canvas.DrawWood(background, Skia.Hex("#7A2E48"), outlineWidth: 0);
        }, name: "List").Object;
        RectTransform.Of(languageDropdown).PlaceTopLeft(196, 8, 854, 190);
        languageDropdown.AddRope(thickness: 11, sag: 12).Area.PlaceTopLeft(8, 34, 846, 12);
        for (var i = 0; i < Languages.Length; i++)
        {
            var (language, name, _) = Languages[i];
            var option = languageDropdown.AddPainting(new ClothSheet(languageUnselectedColour), name);
            // Steps of 168 leave gaps of 12. The fifth option ends at 16 + 4 * 168 + 156 = 844,
            // inside the list's width of 854.
            option.Area.PlaceTopLeft(16 + i * 168, 40, 156, 136);
            option.Object.AddText(name, TextStyle.Caption with { Size = 36 })
                .Area.Fill(left: 8, bottom: 34, right: 8, top: 14);
            var pawPrint = option.Object.AddIcon("paw-print");
            pawPrint.Area.Place(new(0.5f, 0), new(0, 14), new(34, 34));
            var button = option.Object.Add<Button>();
            // The variable belongs to one pass of the loop, so each button keeps its own language.
            button.OnClick += () => UI_LanguageChanged((int)language);
            // Must follow the placement above, because AddPegs reads the width of the cloth.
            AddPegs(option);
            // The paw print goes in as the option's textLabel, which Show switches on for the
            // selected language.
            languageDropdownOptions.Add(new(language, option, pawPrint.Object));
        }
        languageDropdown.SetActive(false);

        SceneObject AddPennant(float x, float width, float height, Color color)
        {
            var pennant =
                clothesline.Object.AddPainting(new ClothSheet(color)
                {
                    PennantTipLength = 18, FoldCount = 2, HasSeam = false,
                }, "Flag");
            // Lets clicks through to the line behind, which forwards them to the language button.
            pennant.IsRaycastTarget = false;
            pennant.Area.PlaceTopLeft(x, 32, width, height);
            AddPegs(pennant);
            return pennant.Object;
        }

        // Places two pegs at equal distances from the sides. Each is 14 wide, so on a cloth of 106
        // they start at 18 and 74, and 18 units remain on the right. They reach 18 above the cloth
        // and 20 down over it.
        static void AddPegs(ArtworkImage cloth)
        {
            foreach (var x in (ReadOnlySpan<float>)[18, cloth.Area.SizeDelta.X - 32])
            {
                var peg = cloth.Object.AddCustomPainting(
                    static (canvas, area) => canvas.DrawPeg(area.MidX, area.Top, area.Height), overhang: 8, "Peg");
                peg.IsRaycastTarget = false;
                peg.Area.PlaceTopLeft(x, -18, 14, 38);
            }
        }
    }

    /// <summary>
    /// Pairs the small pennants with the languages that are not chosen, in the order of Languages.
    /// With German chosen, the first pennant shows "A" and the second "È". Zip stops at the shorter
    /// list, so a language without a pennant would be left out silently.
    /// </summary>
    void ShowOtherLanguagesOnPennants(LocLanguages chosen)
    {
        foreach (var (label, other) in smallPennantLabels.Zip(Languages.Where(entry => entry.Language != chosen)))
            label.SetTextDirectly(other.TypicalLetter);
    }

    void AddAccountSection(SceneObject frame)
    {
        var section = frame.AddArea("Account");
        section.PlaceTopLeft(1240, 0, 640, 960);
        // Holds the figure and the whole book, so the account part can be shown or hidden as one.
        accountLinkingSection = section.Object;
        section.Object.AddCutoutPicture("tinker").Area.PlaceTopLeft(40, 30, 500, 400);
        // Added after the figure, whose lowest 28 units it covers, so the tinker seems to stand
        // behind the book.
        var book =
            section.Object.AddPainting(new WoodBoard(Palette.Turquoise)
            {
                CornerRadius = 30, Thickness = 12, ShadowSize = 30,
            }, "Book");
        book.Area.PlaceTopLeft(16, 402, 600, 530);
        // The page and everything on it are children of the book and turn with it.
        book.Object.LocalAngles = new(0, 0, -1.2f);
        var page = book.Object.AddPaper();
        page.Area.Fill(left: 22, bottom: 22, right: 22, top: 20);
        var photo = page.Object.AddPainting(new PaperSheet(Color.White) { CornerRadius = 6 }, "Photo");
        photo.Area.PlaceTopLeft(26, 20, 164, 176);
        photo.Object.LocalAngles = new(0, 0, 5);
        // The wider margin at the bottom gives the look of an instant photo. The portrait uses the
        // same 34, so it stands on the lower edge of the sky.
        photo.Object.AddCustomPainting(static (canvas, area) =>
        {
            using var sky = Skia.RoundRect(area, radius: 4);
            canvas.FillWithGradient(sky, Skia.Hex("#9FE0FF"), Skia.Hex("#3F9FE0"));
        }).Area.Fill(left: 14, bottom: 34, right: 14, top: 14);
        portrait = photo.Object.AddKorvu();
        portrait.Area.Fill(left: 16, bottom: 34, right: 16, top: 26);
        // Empty until the panel fills in the name.
        playerName = page.Object.AddText("", TextStyle.PaperTitle with { Size = 66 }, TextAlignment.Left);
        playerName.Area.PlaceTopLeft(228, 28, 316, 84);
        page.Object.AddCustomPainting(Skia.DrawTick, overhang: 14, "Tick").Area.PlaceTopLeft(228, 126, 46, 46);
        page.Object.AddLabel(LocIDs.Settings_SignedIn, TextStyle.PaperTitle with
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
        // This entry is plain text without a button face, so the invisible image supplies the
        // surface for clicks.
        deleteArea.Object.Add<Image>(clickArea => clickArea.Color = Color.Clear);
        deleteArea.Object.AddLabel(LocIDs.DeleteAccount_Button,
            TextStyle.PaperTitle with { Size = 36, Color = Color.Parse("#C2303E") });
        deleteAccountButton = deleteArea.Object.Add<Button>();
    }

    /// <summary>
    /// Builds the question over the whole frame and leaves it hidden. The red button starts with a
    /// blocker on top, so the panel has to remove that before the deletion can be confirmed.
    /// </summary>
    void AddAccountDeletionQuestion(SceneObject frame)
    {
        var overlay = frame.AddArea("Account deletion");
        overlay.Fill();
        deleteAccountPanel = overlay.Object;
        // Lies behind the popup and separates it from the rest of the settings.
        deleteAccountPanel.AddScrim();
        var popupArea = deleteAccountPanel.AddArea("Stand");
        popupArea.SizeDelta = new(820, 560);
        popupArea.AnchoredPosition = new(0, -110);
        var board = popupArea.Object.AddFrame(LocIDs.DeleteAccountWarning_Title, out var title, Palette.Red);
        board.Area.Fill();
        title.ParentArea.SizeDelta = new(760, 98);
        board.AddCharacterBehind("leaver", xFromCenter: 0, height: 400);
        board.Object.AddLabel(LocIDs.DeleteAccountWarning_Desc, TextStyle.PopupText)
            .Area.Fill(left: Theme.Margin, bottom: 66, right: Theme.Margin, top: 60);
        var buttons = board.Object.AddButtonRow();
        // Escape chooses the harmless answer; deleting has no shortcut.
        cancelAccountDeleteButton = buttons.AddButton(LocIDs.Confirm_Cancel, Tone.Green).WithShortcut(Key.Escape);
        confirmAccountDeleteButton = buttons.AddButton(LocIDs.DeleteAccount_Button, Tone.Red);
        // Looks like a grey button face. The bottom margin leaves the lower rim of the real button
        // visible, so it still reads as a button, just one that can't be used yet.
        var blocker =
            confirmAccountDeleteButton.Object.AddPainting(new ButtonFace(Tone.Stone, Theme.ButtonRadius), "Blocker");
        blocker.Area.Fill(bottom: Theme.ButtonDepth);
        deleteAccountBlocker = blocker.Object;
        blocker.Object.AddIcon("sands-of-time")
            .Area.Place(new(0.36f, 0.5f), position: default, new(62, 62), pivot: new(0.5f));
        // Takes the stretch from 45% to 75% of the width, to the right of the hourglass centred at
        // 36%. The panel writes the remaining time here.
        ableToDeleteTimer = blocker.Object.AddText("", TextStyle.Number);
        ableToDeleteTimer.Area.SetAnchorsAndMargins(new(0.45f, 0), new(0.75f, 1));
        deleteAccountPanel.SetActive(false);
    }
}
