/*
 * Shows a page full of widgets together with a dialogue, switches through all languages and checks
 * that each text fits its area. PageTemplate builds the page, a TestWindow of the given size draws
 * it, and the PanelFixture works in that window's world. Each language leaves a screenshot for the
 * eye besides the measured checks.
 */
using Korvu.Engine.Text;
using Korvu.Game.UI.Alerts;

namespace Korvu.Game.Tests.UI;

public sealed class LanguagePictureTests
{
    static UIPanelReference PageTemplate => UIPanelReference.Create<UIPanel>("Page", panel =>
    {
        var leftFrame = panel.Object.AddFrame(LocIDs.Settings_Title, out _);
        leftFrame.Area.Place(new(0, 1), new(60, -100), new(860, 560));
        var column = leftFrame.Object.AddArea();
        column.Fill(left: Theme.Margin, bottom: Theme.Margin, right: Theme.Margin, top: 90);
        column.Object.Add<StackLayout>(stack => (stack.Spacing, stack.StretchesChildren) = (new(14), true));
        column.Object.AddToggle(LocIDs.Settings_Notifications, isOn: true);
        column.Object.AddTextField(LocIDs.AccountCreation_EnterUsername);
        column.Object.AddParagraph(LocIDs.EmailSignin_EmailAlreadyTaken, TextStyle.Body);
        column.Object.AddParagraph(LocIDs.Forgot_Password, TextStyle.Link);

        var rightFrame = panel.Object.AddFrame();
        rightFrame.Area.Place(Vector2.One, new(-60, -100), new(820, 560));
        // The two labels share the frame's height of 560 at 0.45, which is 252. This one spans 252
        // to 520; the greeting below spans 150 to 252, leaving the bottom 150 free.
        rightFrame.Object.AddLabel(LocIDs.Armory_CardCrafting_MassBurnConfirmation, TextStyle.Body)
            .Area.SetAnchorsAndMargins(new(0, 0.45f), Vector2.One, left: 48, right: 48, top: 40);
        var greeting = rightFrame.Object.AddLabel(textId: 0, TextStyle.Body);
        // A player's name may look like markup or a placeholder, so the greeting is also measured
        // with such a name.
        const string nameWithTagAndPlaceholder = "Nala <b>{0}";
        greeting.Set(LocIDs.Tut_Dialogue_Torvik_Welcome_Player_1, [nameWithTagAndPlaceholder]);
        greeting.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0.45f), left: 48, bottom: 150, right: 48);
        var buttons = rightFrame.Object.AddButtonRow();
        buttons.AddButton(LocIDs.Confirm_Yes, Tone.Green);
        buttons.AddButton(LocIDs.Confirm_Cancel, Tone.Plum);
        buttons.AddButton(LocIDs.Settings_LinkAccount, Tone.Blue);
    });

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1920, 1080)]
    [InlineData(2340, 1080)]
    public void Nothing_is_cut_off_in_any_language(int width, int height)
    {
        using var window = new TestWindow(width, height);
        using var screen = new PanelFixture(
            new() { DefaultCanvas = new("UI"), PanelPrefabs = [PageTemplate, PNL_DialoguePopup.Template] },
            window.World);
        screen.Panels.Show("Page");
        screen.Panels.GetPopup<PNL_DialoguePopup>(Hub_UIPanelIds.DialoguePopup)
            .QueueDialogue(new(LocIDs.Tut_Dialogue_Torvik_Intro));
        window.FinishAnimations();
        foreach (var language in Enum.GetValues<LocLanguages>())
        {
            LocManager.SetLanguage(language);
            // The step lets the new texts be laid out before they are drawn and measured.
            window.Step();
            // Saved before the checks, so that a language that fails still leaves its picture.
            window.SaveScreenshot($"texts-{language}-{width}x{height}");
            foreach (var text in window.World.FindAll<TextMesh>())
            {
                Assert.False(text.Layout.IsTruncated, $"{language}: '{text.Text}' is cut off");
                var (size, availableSize) = (text.Layout.TextDimensions, text.RectTransform.Size);
                // One unit of tolerance absorbs rounding: a text 724.6 wide passes in an area of
                // 724, one of 725.5 fails.
                Assert.True(size.X <= availableSize.X + 1 && size.Y <= availableSize.Y + 1,
                    $"{language}: '{text.Text}' takes {size} of {availableSize}");
            }
        }
        // The language is shared with other tests, so English is restored.
        LocManager.SetLanguage(LocLanguages.English);
    }
}
