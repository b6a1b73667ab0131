namespace Korvu.Game.Screens.Account;

/// <summary>A row of buttons, one for each way to sign in.</summary>
static class SigninButtons
{
    public static (Button Email, Button Google, Button Apple) AddSigninButtons(this SceneObject board)
    {
        var row = board.AddArea("Services");
        row.FillPart(Vector2.Zero, new(1, 0), 70, 60, 70, -60 - Theme.RowHeight);
        row.Object.Add<StackLayout>(stack =>
            (stack.IsRow, stack.StretchesChildren, stack.SharesLengthEqually, stack.Spacing) =
            (true, true, true, new(24)));
        return (Add("envelope", LocIDs.SignIn_Email, Tone.Green),
            Add("magnifying-glass", LocIDs.SignIn_Google, Tone.Blue),
            Add("shiny-apple", LocIDs.SignIn_Apple, Tone.Plum));

        Button Add(string icon, LocID name, Tone tone)
        {
            var button = row.Object.AddCustomButton(tone, null, out var content);
            content.AddIcon(icon).Area.FillPart(default, new(0, 1), 28, 16, -92, 16);
            content.AddLabel(name, TextStyle.Button).Area.Fill(104, 6, 24, 6);
            return button;
        }
    }
}
