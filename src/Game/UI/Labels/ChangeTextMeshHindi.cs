using System.Text.RegularExpressions;
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels;

/// <summary>
/// Converts the Hindi in a plain text to the legacy font, where one is installed. Currently unused, because
/// <c>UILocLabelTextMesh</c> does this by itself.
/// </summary>
public sealed partial class ChangeTextMeshHindi : Component
{
    protected override void Start()
    {
        if (LegacyHindi.Font is not { } font || Get<TextMesh>() is not { } mesh)
            return;
        mesh.Text = FontTag()
            .Replace(mesh.Text, static marked => LocManager.GetCorrectedHindiText(marked.Groups[1].Value));
        mesh.Font = font;
    }

    [GeneratedRegex("<font[^>]*>(.*?)</font>", RegexOptions.Singleline)]
    private static partial Regex FontTag();
}
