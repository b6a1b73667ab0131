/*
 * Builds the widgets of the e-mail form and wires them to the handlers in the other part of the
 * class. AddTo creates a full-size area with a scrim and puts two pages on it, one for signing in
 * and one for recovery. AddPage, AddField and AddButtons give both pages the same look. The box
 * ends up inactive, and ShowEmailBox brings it up.
 */
using Korvu.Engine.Inputs;
using Korvu.Engine.Text;

namespace Korvu.Game.Screens.Account;

public sealed partial class UI_EmailSigninBox
{
    const float Width = 920, FieldRowHeight = 172;

    public static UI_EmailSigninBox AddTo(SceneObject parent, LocID title, bool asksForPasswordTwice)
    {
        var area = parent.AddArea("EmailBox");
        area.Fill();
        area.Object.AddScrim();
        return area.Object.Add<UI_EmailSigninBox>(box =>
        {
            box.useEmailConfirmation = asksForPasswordTwice;
            // Rows start at 92 and are 172 apart, each 180 high. Two rows end at 444 and leave 156
            // of 600 for the link and the buttons; three end at 616 and leave 84 of 700, where
            // ResetEmailBox hides the link.
            box.emailSigninScreen =
                AddPage(area.Object, title, height: asksForPasswordTwice ? 700 : 600, out var paper);
            box.emailInput = AddField(paper, row: 0, LocIDs.EmailSignin_EmailPlaceholder, isSecret: false,
                out box.emailError);
            box.passwordInput = AddField(paper, row: 1, LocIDs.LinkAccount_Password, isSecret: true,
                out box.passwordError);
            box.passwordConfirmationInput = AddField(paper, row: 2, LocIDs.LinkAccount_ConfirmPassword,
                isSecret: true, out box.passwordConfirmationError);
            // The parent of the input is its whole row, so hiding it takes the name and the error
            // label along. The field exists in both modes, which spares the other methods a null
            // check.
            var passwordConfirmationArea = box.passwordConfirmationInput.Object.Parent!;
            passwordConfirmationArea.SetActive(asksForPasswordTwice);
            AddButtons(paper, box.UI_OnBackButtonPressed, box.UI_OnSubmit);

            var forgotPasswordLink = paper.AddArea("Forgot");
            forgotPasswordLink.Place(new(0.5f, 0), new(0, 78), new(520, 54));
            // The clear image draws nothing but gives the link an area that can be clicked.
            forgotPasswordLink.Object.Add<Image>(image => image.Color = Color.Clear);
            forgotPasswordLink.Object.AddLabel(LocIDs.Forgot_Password, TextStyle.Link);
            forgotPasswordLink.Object.Add<Button>().OnClick += box.UI_OnRecoveryButtonPressed;
            box.emailRecoveryBtnContainer = forgotPasswordLink.Object;

            box.emailRecoveryScreen = AddPage(area.Object, LocIDs.Forgot_Password, height: 470,
                out var recoveryPaper);
            box.recoveryEmailInput = AddField(recoveryPaper, row: 0, LocIDs.EmailSignin_EmailPlaceholder,
                isSecret: false, out var recoveryErrorLabel);
            // Errors on the recovery page appear as text alerts, so the label that AddField
            // creates is not used there.
            recoveryErrorLabel.Object.SetActive(false);
            AddButtons(recoveryPaper, box.UI_OnRecoveryBackButtonPressed, box.UI_OnRecoverySubmit);
            area.Object.SetActive(false);
        });
    }

    /// <summary>
    /// Returns the outer area, which is switched on and off as a page, and hands out the sheet
    /// inside it as the parent for fields and buttons.
    /// </summary>
    static SceneObject AddPage(SceneObject parent, LocID title, float height, out SceneObject paper)
    {
        var area = parent.AddArea("Letter");
        area.SizeDelta = new(Width, height);
        area.AnchoredPosition = new(0, -60);
        var sheet = area.Object.AddPainting(new AirmailSheet(), "Sheet");
        sheet.Area.Fill();
        sheet.AddCharacterBehind("postman", xFromCenter: 240, height: 300);
        sheet.Object.AddPainting(new Stamp()).Area.PlaceTopLeft(Width - 240, 18, 192, 108);
        var titleLabel = sheet.Object.AddTitleOnBand(title, Palette.Turquoise, textSize: 62);
        titleLabel.ParentArea.PlaceTopLeft(60, -32, 560, 98);
        paper = sheet.Object;
        return area.Object;
    }

    static TextField AddField(SceneObject paper, int row, LocID nameId, bool isSecret,
        out UILocLabelTextMesh errorLabel)
    {
        var group = paper.AddArea("Field");
        // Rows 0, 1 and 2 start at 92, 264 and 436. Within a row the name comes first, the input
        // spans 48 to 130 and the error 130 to 172, so a change to one of these heights affects
        // FieldRowHeight.
        group.PlaceTopLeft(70, 92 + FieldRowHeight * row, Width - 140, FieldRowHeight + 8);
        group.Object.AddLabel(nameId, TextStyle.Body with { Size = 34, Color = Theme.Muted }, TextAlignment.Left)
            .Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 10, bottom: -46);
        var field = group.Object.AddTextField(placeholderId: 0);
        field.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 0, bottom: -130, right: 0, top: 48);
        field.IsPassword = isSecret;
        errorLabel = group.Object.AddLabel(textId: 0, TextStyle.Body with { Size = 32, Color = Theme.Warning },
            TextAlignment.Left);
        errorLabel.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 14, bottom: -172, right: 0, top: 130);
        return field;
    }

    /// <summary>
    /// Both pages use the same two shortcuts; SetRecoveryVisible leaves just one of the pages
    /// active.
    /// </summary>
    static void AddButtons(SceneObject paper, Action onBack, Action onSubmit)
    {
        var buttons = paper.AddButtonRow();
        buttons.AddButton(LocIDs.Confirm_Cancel, Tone.Plum, onBack).WithShortcut(Key.Escape);
        buttons.AddButton(LocIDs.Popup_Confirm, Tone.Green, onSubmit).WithShortcut(Key.Enter);
    }
}
