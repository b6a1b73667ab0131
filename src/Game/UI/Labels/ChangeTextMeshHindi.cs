using System.Text.RegularExpressions;
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels;

/// <summary>
/// Shows a text in the font of <see cref="LegacyHindi"/>, if it is installed. The Hindi parts of the text are in font
/// tags. Currently unused.
/// </summary>
public sealed partial class ChangeTextMeshHindi : Component
{
    protected override void Start()
    {
        if (LegacyHindi.Font is not { } font || Get<TextMesh>() is not { } mesh)
            return;
        mesh.Text = TaggedPart()
            .Replace(mesh.Text, static match => LocManager.GetCorrectedHindiText(match.Groups[1].Value));
        mesh.Font = font;
    }

    [GeneratedRegex("<font[^>]*>(.*?)</font>", RegexOptions.Singleline)]
    private static partial Regex TaggedPart();
}
