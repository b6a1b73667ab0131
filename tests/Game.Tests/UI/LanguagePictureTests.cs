using Korvu.Engine.Text;
using Korvu.Game.UI.Alerts;

namespace Korvu.Game.Tests.UI;

/// <summary>
/// Shows a page of texts in every language and in three window sizes. The language changes while the page is open.
/// </summary>
public sealed class LanguagePictureTests
{
    static UIPanelReference Page => UIPanelReference.Create<UIPanel>("Page", panel =>
    {
        var frame = panel.Object.AddFrame(LocIDs.Settings_Title, out _);
        frame.Area.Place(new(0, 1), new(60, -100), new(860, 560), new(0, 1));
        var column = frame.Object.AddArea();
        column.Fill(Theme.Margin, Theme.Margin, Theme.Margin, 90);
        column.Object.Add<StackLayout>(stack => (stack.Spacing, stack.StretchesChildren) = (new(14), true));
        column.Object.AddToggle(LocIDs.Settings_Notifications, isOn: true);
        column.Object.AddTextField(LocIDs.AccountCreation_EnterUsername);
        column.Object.AddParagraph(LocIDs.EmailSignin_EmailAlreadyTaken, TextStyle.Body);
        column.Object.AddParagraph(LocIDs.Forgot_Password, TextStyle.Link);

        var texts = panel.Object.AddFrame();
        texts.Area.Place(Vector2.One, new(-60, -100), new(820, 560), Vector2.One);
        texts.Object.AddLabel(LocIDs.Armory_CardCrafting_MassBurnConfirmation,
            TextStyle.Body).Area.FillPart(new(0, 0.45f), Vector2.One, 48, 0, 48, 40);
        var greeting = texts.Object.AddLabel(0, TextStyle.Body);
        greeting.Set(LocIDs.Tut_Dialogue_Torvik_Welcome_Player_1, ["Nala <b>{0}"]);
        greeting.Area.FillPart(Vector2.Zero, new(1, 0.45f), 48, 150, 48);
        var row = texts.Object.AddButtonRow();
        row.AddButton(LocIDs.Confirm_Yes, Tone.Green);
        row.AddButton(LocIDs.Confirm_Cancel, Tone.Plum);
        row.AddButton(LocIDs.Settings_LinkAccount, Tone.Blue);
    });

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1920, 1080)]
    [InlineData(2340, 1080)]
    public void Nothing_is_cut_off_in_any_language(int width, int height)
    {
        using var window = new TestWindow(width, height);
        using var screen = new PanelScreen(PanelScreen.CreateSettings(Page, PNL_DialoguePopup.Template), window.World);
        screen.Panels.Show("Page");
        screen.Panels.GetPopup<PNL_DialoguePopup>(Hub_UIPanelIds.DialoguePopup)
            .QueueDialogue(new(LocIDs.Tut_Dialogue_Torvik_Intro));
        window.FinishAnimations();
        foreach (var language in Enum.GetValues<LocLanguages>())
        {
            LocManager.SetLanguage(language);
            window.Step();
            window.Save($"texts-{language}-{width}x{height}");
            foreach (var text in window.World.FindAll<TextMesh>())
            {
                Assert.False(text.Layout.IsTruncated, $"{language}: '{text.Text}' is cut off");
                var (size, available) = (text.Layout.TextDimensions, text.RectTransform.Size);
                Assert.True(size.X <= available.X + 1 && size.Y <= available.Y + 1,
                    $"{language}: '{text.Text}' takes {size} of {available}");
            }
        }
        LocManager.SetLanguage(LocLanguages.English);
    }
}
