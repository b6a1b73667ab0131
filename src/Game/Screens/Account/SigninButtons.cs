namespace Korvu.Game.Screens.Account;

static class SigninButtons
{
    /// <summary>The screens hide the buttons of services that are not available.</summary>
    public static (Button Email, Button Google, Button Apple) AddSigninButtons(this SceneObject parent)
    {
        var row = parent.AddArea("Services");
        // The top margin is negative because it is measured from the bottom edge of the parent.
        row.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: 70, bottom: 60, right: 70,
            top: -60 - Theme.ButtonHeight);
        row.Object.Add<StackLayout>(stack =>
            (stack.IsRow, stack.StretchesChildren, stack.ChildrenHaveEqualLength, stack.Spacing) =
            (true, true, true, new(24)));
        return (AddButton("envelope", LocIDs.SignIn_Email, Tone.Green),
            AddButton("magnifying-glass", LocIDs.SignIn_Google, Tone.Blue),
            AddButton("shiny-apple", LocIDs.SignIn_Apple, Tone.Plum));

        Button AddButton(string icon, LocID textId, Tone tone)
        {
            var button = row.Object.AddCustomButton(tone, onClick: null, out var face);
            face.AddIcon(icon).Area.SetAnchorsAndMargins(Vector2.Zero, new(0, 1), left: 28,
                bottom: 16, right: -92, top: 16);
            face.AddLabel(textId, TextStyle.Button).Area.Fill(left: 104, bottom: 6, right: 24, top: 6);
            return button;
        }
    }
}
