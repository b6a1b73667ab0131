using System.Text.RegularExpressions;
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels;

/// <summary>
/// Converts a Hindi text for the font in <see cref="LegacyHindi"/>, if that font is installed. Currently unused.
/// </summary>
public sealed partial class ChangeTextMeshHindi : Component
{
    protected override void Start()
    {
        if (LegacyHindi.Font is not { } font || Get<TextMesh>() is not { } mesh)
            return;
        mesh.Text = FontTag()
            .Replace(mesh.Text, static match => LocManager.GetCorrectedHindiText(match.Groups[1].Value));
        mesh.Font = font;
    }

    [GeneratedRegex("<font[^>]*>(.*?)</font>", RegexOptions.Singleline)]
    private static partial Regex FontTag();
}
