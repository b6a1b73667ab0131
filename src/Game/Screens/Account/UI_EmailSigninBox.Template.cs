using Korvu.Engine.Inputs;
using Korvu.Engine.Text;

namespace Korvu.Game.Screens.Account;

public sealed partial class UI_EmailSigninBox
{
    const float Width = 920, FieldStep = 172;

    /// <summary>Adds the form in the middle of a panel, in front of everything else.</summary>
    public static UI_EmailSigninBox Build(SceneObject parent, LocID title, bool confirmsPassword)
    {
        var area = parent.AddArea("EmailBox");
        area.Fill();
        area.Object.AddScrim();
        return area.Object.Add<UI_EmailSigninBox>(box =>
        {
            box.useEmailConfirmation = confirmsPassword;
            box.emailSigninScreen = AddPage(area.Object, title, confirmsPassword ? 700 : 600, out var paper);
            box.emailInput = AddField(paper, 0, LocIDs.EmailSignin_EmailPlaceholder, false, out box.emailError);
            box.passwordInput = AddField(paper, 1, LocIDs.LinkAccount_Password, true, out box.passwordError);
            box.passwordConfirmationInput =
                AddField(paper, 2, LocIDs.LinkAccount_ConfirmPassword, true, out box.passwordConfirmationError);
            var passwordConfirmation = box.passwordConfirmationInput.Object.Parent!;
            passwordConfirmation.SetActive(confirmsPassword);
            AddButtons(paper, box.UI_OnBackButtonPressed, box.UI_OnSubmit);

            var forgotLink = paper.AddArea("Forgot");
            forgotLink.Place(new(0.5f, 0), new(0, 78), new(520, 54));
            forgotLink.Object.Add<Image>(image => image.Color = Color.Clear);
            forgotLink.Object.AddLabel(LocIDs.Forgot_Password, TextStyle.Link);
            forgotLink.Object.Add<Button>().OnClick += box.UI_OnRecoveryButtonPressed;
            box.emailRecoveryBtnContainer = forgotLink.Object;

            box.emailRecoveryScreen = AddPage(area.Object, LocIDs.Forgot_Password, 470, out var recoveryPaper);
            box.recoveryEmailInput =
                AddField(recoveryPaper, 0, LocIDs.EmailSignin_EmailPlaceholder, false, out var recoveryError);
            recoveryError.Object.SetActive(false);
            AddButtons(recoveryPaper, box.UI_OnRecoveryBackButtonPressed, box.UI_OnRecoverySubmit);
            area.Object.SetActive(false);
        });
    }

    static SceneObject AddPage(SceneObject parent, LocID title, float height, out SceneObject paper)
    {
        var area = parent.AddArea("Letter");
        area.SizeDelta = new(Width, height);
        area.AnchoredPosition = new(0, -60);
        var sheet = area.Object.AddPainting(new AirMail(), "Edge");
        sheet.Area.Fill();
        sheet.AddCharacterBehind("postman", 240, 300);
        sheet.Object.AddPainting(new Stamp()).Area.PlaceTopLeft(Width - 240, 18, 192, 108);
        var band = sheet.Object.AddTitleBand(title, Palette.Turquoise, 62);
        band.Background.PlaceTopLeft(60, -32, 560, 98);
        paper = sheet.Object;
        return area.Object;
    }

    static TextField AddField(SceneObject paper, int row, LocID name, bool isSecret, out UILocLabelTextMesh error)
    {
        var group = paper.AddArea("Field");
        group.FillPart(new(0, 1), Vector2.One, 70, -(100 + FieldStep * (row + 1)), 70, 92 + FieldStep * row);
        group.Object.AddLabel(name, TextStyle.Body with { Size = 34, Color = Theme.Muted }, TextAlignment.Left)
            .Area.FillPart(new(0, 1), Vector2.One, 10, -46);
        var field = group.Object.AddTextField(0);
        field.Area.FillPart(new(0, 1), Vector2.One, 0, -130, 0, 48);
        field.IsSecret = isSecret;
        error = group.Object.AddLabel(0, TextStyle.Body with { Size = 32, Color = Theme.Warning }, TextAlignment.Left);
        error.Area.FillPart(new(0, 1), Vector2.One, 14, -172, 0, 130);
        return field;
    }

    static void AddButtons(SceneObject paper, Action back, Action submit)
    {
        var buttons = paper.AddButtonRow();
        buttons.AddButton(LocIDs.Confirm_Cancel, Tone.Plum, back).WithShortcut(Key.Escape);
        buttons.AddButton(LocIDs.Popup_Confirm, Tone.Green, submit).WithShortcut(Key.Enter);
    }
}
