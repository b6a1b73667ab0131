/*
 * On start, replaces each text in a font tag by its corrected Hindi form, drops the tag and sets
 * the Hindi font for the whole label. Without a font or TextMesh, nothing changes.
 */
using System.Text.RegularExpressions;
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels;

/// <summary>Currently unused.</summary>
public sealed partial class ChangeTextMeshHindi : Component
{
    protected override void Start()
    {
        if (HindiFontText.Font is not { } font || Get<TextMesh>() is not { } textMesh)
            return;
        textMesh.Text = TextInFontTag()
            .Replace(textMesh.Text, static match => LocManager.GetCorrectedHindiText(match.Groups[1].Value));
        textMesh.Font = font;
    }

    /// <summary>
    /// Singleline lets the tagged text contain line breaks.
    /// </summary>
    [GeneratedRegex("<font[^>]*>(.*?)</font>", RegexOptions.Singleline)]
    private static partial Regex TextInFontTag();
}
