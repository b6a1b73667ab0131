/*
 * Builds two scenes from the widget helpers and saves each as a picture; nothing is asserted, so a
 * person has to judge the result. One test lays out the widgets on a bare canvas, using Put to
 * bring buttons into their states, and the other opens a popup through a PanelScreen. Both let the
 * studio settle before they save.
 */
using System.Numerics;
using Korvu.Engine.Canvases;
using Korvu.Engine.Inputs;
using Korvu.Game.UI.Widgets;
using Korvu.Texts;
using Quorvell.UIPanels;

namespace Korvu.Game.Tests.UI;

/// <summary>Saves pictures of the widgets to look at.</summary>
public sealed class KitPictureTests
{
    [Fact]
    public void Every_widget_in_every_state()
    {
        using var studio = new Studio(1920, 1080);
        var screen = Studio.AddCanvas().Object;
        Tone[] tones = [Tone.Gold, Tone.Green, Tone.Blue, Tone.Red, Tone.Plum];
        LocID[] texts = [LocIDs.Confirm_Next, LocIDs.Confirm_Yes, LocIDs.Settings_LinkAccount, LocIDs.Settings_Logout, LocIDs.Confirm_Cancel];
        // One row per tone and one column per state, 0 to 3 cast to SelectableState. The step of
        // 216 is the width of 200 plus a gap of 16, so row 2, state 3 lies at 40 + 648 = 688 and
        // -40 - 244 = -284 from the top left corner.
        for (var row = 0; row < tones.Length; row++)
            for (var state = 0; state < 4; state++)
            {
                var button = screen.AddButton(texts[row], tones[row]);
                button.Area.At(new(0, 1), new(40 + state * 216, -40 - row * 122), new(200, Look.RowHeight));
                Put(button, (SelectableState)state);
            }
        string[] icons = ["flat-paw-print", "cancel", "check-mark", "gears", "magnifying-glass", "speaker", "padlock", "trophy"];
        // There are more icons than tones, so the tones repeat: the last icon, with index 7, takes
        // tone 2, which is blue.
        for (var i = 0; i < icons.Length; i++)
            screen.AddIconButton(icons[i], tones[i % tones.Length]).Area.At(new(0, 1), new(40 + i * 108, -660), new(92, Look.RowHeight));

        var plate = screen.AddPlate(Tone.Plum);
        plate.Area.At(new(0, 1), new(40, -800), new(420, 84));
        // The string contains a tag and a placeholder, so the picture reveals how a label treats
        // them in plain text.
        plate.Object.AddText("Torvik <b>{0}", TypeStyle.Caption);
        var life = screen.AddDisc(Tone.Red);
        life.Area.At(new(0, 1), new(480, -790), new(104, 104));
        life.Object.AddText("24", TypeStyle.Number);
        for (var i = 0; i < 4; i++)
            screen.AddBar(tones[i], new[] { 0.05f, 0.35f, 0.7f, 1 }[i]).Area.At(new(0, 1), new(40 + i * 216, -920), new(200, 52));

        var frame = screen.AddFrame(LocIDs.Settings_Title, out _);
        frame.Area.At(Vector2.One, new(-50, -90), new(920, 940));
        var column = frame.Object.AddArea();
        column.Fill(Look.Margin, Look.Margin, Look.Margin, 84);
        column.Object.Add<StackLayout>(stack => (stack.Spacing, stack.Stretches) = (new(18), true));
        column.Object.AddSlider(0.7f);
        column.Object.AddToggle(LocIDs.Settings_Notifications, isOn: true);
        column.Object.AddToggle(LocIDs.Settings_MusicVolume);
        column.Object.AddField(LocIDs.AccountCreation_EnterUsername);
        // The same field as above, but filled and later focused, so the picture has an empty and a
        // written one side by side.
        var written = column.Object.AddField(LocIDs.AccountCreation_EnterUsername);
        written.Text = "Nala from the North";
        var tray = column.Object.AddTray();
        tray.Area.SizeDelta = new(100, 270);
        var scroll = tray.Object.AddScroll();
        scroll.Area.Fill(20, 16, 16, 16);
        foreach (var (text, style) in new[]
        {
            (LocIDs.Settings_Language, TypeStyle.Heading), (LocIDs.Tut_Dialogue_Torvik_Intro, TypeStyle.Body),
            (LocIDs.Tut_Dialogue_Torvik_Trait_Cards_1, TypeStyle.Note), (LocIDs.Forgot_Password, TypeStyle.Link),
        })
            scroll.Content!.Object.AddParagraph(text, style);
        written.Focus();
        studio.Settle();
        studio.Save("kit");
    }

    [Fact]
    public void A_popup()
    {
        using var studio = new Studio();
        var settings = PanelScreen.Settings(UIPanelReference.Of<UIPanel_Popup>("Popup", popup =>
        {
            var buttons = popup.Dress(new(920, 520), LocIDs.Settings_Title, 0).Object.AddButtonRow();
            buttons.AddButton(LocIDs.Confirm_No, Tone.Plum, popup.UI_ClosePopup_Cancel);
            buttons.AddButton(LocIDs.Confirm_Yes, Tone.Green, popup.UI_ClosePopup_Confirm);
        }));
        // The screen gets the studio's world instead of one of its own, so that the popup is in
        // the world that the studio saves.
        using var screen = new PanelScreen(settings, studio.World);
        screen.Panels.GetPopup("Popup").SetBodyText(LocIDs.Armory_CardCrafting_MassBurnConfirmation).ShowPopup();
        studio.Settle();
        studio.Save("popup");
    }

    /// <summary>Brings a button into a state as the pointer would.</summary>
    static void Put(Button button, SelectableState state)
    {
        var target = (IPointerTarget)button;
        // A pressed button is entered first, as with a real pointer. No exit or release follows,
        // so the state lasts until the picture is taken.
        if (state is SelectableState.Hovered or SelectableState.Pressed)
            target.PointerEntered(default);
        if (state == SelectableState.Pressed)
            target.Pressed(default);
        // This sets the property for every state: false for Disabled, true for the others.
        button.Interactable = state != SelectableState.Disabled;
    }
}
