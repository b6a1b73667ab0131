/*
 * Builds a column of three sign-in keys at the bottom of a board and returns them without click
 * handlers, which the caller has to attach.
 */
using Korvu.Engine.Canvases;
using Korvu.Game.UI.Widgets;

namespace Korvu.Game.Screens.Account;

/// <summary>The ways to sign in, one below the other.</summary>
static class SigninKeys
{
    public static (Button Email, Button Google, Button Apple) AddSigninKeys(this SceneObject board)
    {
        var column = board.AddArea("Services");
        // Both anchors lie on the bottom edge, so the column spans 44 to 272 above it. Of these
        // 228 units, two gaps of 12 leave 204 for the keys.
        column.Between(Vector2.Zero, new(1, 0), 120, 44, 120, -272);
        column.Object.Add<StackLayout>(stack => (stack.Stretches, stack.Spacing) = (true, new(12)));
        return (Add("envelope", LocIDs.SignIn_Email, Tone.Green), Add("vr-headset", LocIDs.SignIn_Google, Tone.Blue), Add("shiny-apple", LocIDs.SignIn_Apple, Tone.Plum));

        Button Add(string icon, LocID name, Tone tone)
        {
            var key = column.Object.AddKey(tone, null, out var face);
            face.AddIcon(icon).Area.Between(default, new(0, 1), 28, 16, -92, 16);
            face.AddLabel(name, TypeStyle.Button).Area.Fill(104, 6, 30, 6);
            return key;
        }
    }
}
