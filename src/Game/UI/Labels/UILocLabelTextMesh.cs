/*
 * Shows the text of the base class in a TextMesh, with a font and material for the language, a
 * fade-in by character and effects from tags. SetTextContent collects the tags' effects in
 * textEffects and sets the text. ApplyFadeAndEffects then changes the vertices, after a layout
 * rebuild and in frames with a fade-in or effects. Init must come first, as it stores the original
 * font, size and material and subscribes to the rebuilds.
 */
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels;

/// <summary>The label that most screens use.</summary>
public sealed class UILocLabelTextMesh : UILocLabelBase
{
    /// <summary>
    /// The ranges belong to the current text and are collected anew whenever it changes.
    /// </summary>
    readonly List<TextEffect> textEffects = [];
    TextMesh? textMesh;
    Font? originalFont;
    float originalTextSize;
    TextMaterial? originalMaterial;
    /// <summary>
    /// The count at the last OnCharacterFadeIn, so that the event is raised only when more
    /// characters appear.
    /// </summary>
    int visibleCharacterCount;

    public FontStyles FontOverrideStyle { get; set; } = FontStyles.Stroked;

    public TextMesh TextMesh =>
        textMesh ??= Get<TextMesh>()
            ?? throw new InvalidOperationException($"Could not find Text component attached to '{Object.Name}'");

    /// <summary>
    /// The font doubles as the mark that Init has run. The mesh must have one, or each Refresh
    /// would subscribe to LayoutRebuilt again.
    /// </summary>
    public override bool IsTextInitialised => originalFont is not null;

    /// <summary>
    /// Counts the whole string, markup included, and sets the pace of the fade-in. The position of
    /// a character in the fade-in uses the layout's count instead.
    /// </summary>
    public override int CharacterCount => TextMesh.Text.Length;

    public override Color TextColour
    {
        get => TextMesh.Color;
        set => TextMesh.Color = value;
    }

    public override float CharacterSpacing
    {
        get => TextMesh.CharacterSpacing;
        set => TextMesh.CharacterSpacing = value;
    }

    public override float WordSpacing
    {
        get => TextMesh.WordSpacing;
        set => TextMesh.WordSpacing = value;
    }

    public override float LineSpacing
    {
        get => TextMesh.LineSpacing;
        set => TextMesh.LineSpacing = value;
    }

    public override float ParagraphSpacing
    {
        get => TextMesh.ParagraphSpacing;
        set => TextMesh.ParagraphSpacing = value;
    }

    protected override void Init()
    {
        (originalFont, originalTextSize, originalMaterial) = (TextMesh.Font, TextMesh.FontSize, TextMesh.Material);
        // A rebuild brings new vertices, so alpha and effects have to be written again.
        TextMesh.LayoutRebuilt += ApplyFadeAndEffects;
    }

    protected override void SetTextContent(string _text, bool _shouldRenderRightToLeft)
    {
        if (!LocaliseText)
            return;
        // The ellipsis is replaced before the tags are parsed, because three characters in place
        // of one would shift the effects' indices.
        _text = ParseTextEffects(_text.Replace("…", "..."));
        // Follows the parsing, so that the tags are matched as they were written.
        if (ForceUpperCase)
            _text = _text.ToUpperInvariant();
        // Must come after the upper-casing: in the converted text, Latin letters stand for Hindi
        // glyphs, and capitals would show other glyphs.
        if (LocManager.CurrentLanguage == LocLanguages.Hindi && HindiFontText.Font is not null)
            _text = HindiFontText.Convert(_text, latinFontName: originalFont!.Name);
        TextMesh.RightToLeft = _shouldRenderRightToLeft;
        TextMesh.Text = _text;
    }

    protected override void ForceTextExpansion() =>
        (TextMesh.WordWrap, TextMesh.Overflow) = (true, TextOverflow.Visible);

    /// <summary>
    /// Sizes are worked out from the original, not the current size: a factor of 0.85 and a size of
    /// 36 give 30.6, cut to 30.
    /// </summary>
    protected override void OverrideFont(FontOverrideScriptable? _fontOverride, bool _skipHindiFont)
    {
        // Must agree with SetTextContent, which converts the text under the same conditions:
        // converted text is readable only in this font, and other text is not readable in it.
        if (LocManager.CurrentLanguage == LocLanguages.Hindi && LocaliseText && !_skipHindiFont
            && HindiFontText.Font is { } hindiFont)
        {
            (TextMesh.Font, TextMesh.FontSize) = (hindiFont, originalTextSize);
            return;
        }
        // Without a sheet or a usable font, the original values return, as an earlier language may
        // have replaced them.
        if (_fontOverride?.Find(AssignedFontType, nameof(UILocLabelTextMesh)) is not { } entry)
        {
            (TextMesh.Font, TextMesh.FontSize, TextMesh.Material) =
                (originalFont!, originalTextSize, originalMaterial!);
            return;
        }
        (TextMesh.Font, TextMesh.FontSize) = (entry.Font!, MathF.Truncate(entry.SizeFactor * originalTextSize));
        // A null material in the entry leaves the mesh with the one it has at this point.
        TextMesh.Material = FontOverrideStyle switch
        {
            FontStyles.Normal => entry.NormalMaterial,
            FontStyles.Stroked => entry.StrokedMaterial,
            _ => entry.UnderlinedMaterial,
        } ?? TextMesh.Material;
    }

    protected override void InitialiseTextFadeIn()
    {
        visibleCharacterCount = 0;
        // The rebuild leads to ApplyFadeAndEffects, which hides the characters at once instead of
        // a frame later.
        TextMesh.RebuildLayout();
    }

    /// <summary>
    /// Alpha is no longer written in this state, so the faded vertices have to be replaced by new
    /// ones.
    /// </summary>
    protected override void ShowFullTextFadeIn() => TextMesh.RebuildLayout();

    protected override void UpdateTextFadeInAmount(float _fadeInAmount)
    {
        if (FadeInType != FadeInTypes.Typewriter)
            return;
        var newVisibleCount = 0;
        for (var i = 0; i < TextMesh.Layout.CharacterCount; i++)
            newVisibleCount += GetCharacterAlpha(i) > 0 ? 1 : 0;
        // Several characters that appear in one frame raise the event once.
        if (newVisibleCount <= visibleCharacterCount)
            return;
        visibleCharacterCount = newVisibleCount;
        RaiseCharacterFadeIn();
    }

    protected override void Update()
    {
        var isFading = TextState == TextStates.FadingIn;
        // Without a fade-in or effects the vertices stay as the last rebuild left them, which
        // saves work for still labels.
        if (textEffects.Count == 0 && !isFading)
            return;
        if (isFading)
            UpdateTextFadeIn(GetCurrentFadeInSpeed());
        ApplyFadeAndEffects(TextMesh.Layout);
    }

    float GetCurrentFadeInSpeed()
    {
        var speed = TextFadeInSpeed;
        // The character that the fade-in has reached: an amount of 0.25 in a text of 40 characters
        // gives 10.
        var currentCharacter = (int)MathF.Round(FadeInAmount * TextMesh.Layout.CharacterCount);
        // Where effects overlap, the last one in the list decides the speed.
        foreach (var (effect, start, end) in textEffects)
            if (effect.OverrideFadeInSpeed && start <= currentCharacter && currentCharacter <= end)
                speed = GetFadeInSpeed(effect.FadeInSpeeed);
        return speed;
    }

    void ApplyFadeAndEffects(TextLayout layout)
    {
        // Alpha comes before the effects, since a tint keeps the alpha that it finds in the
        // vertices.
        if (TextState == TextStates.FadingIn)
            for (var i = 0; i < layout.CharacterCount; i++)
                SetCharacterAlpha(layout, i, GetCharacterAlpha(i));
        foreach (var (effect, start, end) in textEffects)
            effect.ApplyEffect(layout, start, end);
    }

    float GetCharacterAlpha(int index)
    {
        var lastIndex = TextMesh.Layout.CharacterCount - 1;
        // Runs from 0 for the first character to 1 for the last. A single character gets 0, which
        // avoids a division by 0.
        var relativePosition = lastIndex > 0 ? (float)index / lastIndex : 0;
        // Typewriter shows characters whose position is below the amount: of 11 characters, 0.25
        // shows the first 3. Fade spreads a character over 0.05 to either side: at position 0.5 it
        // runs from 0.45 to 0.55, so an amount of 0.475 gives an alpha of 0.25.
        return FadeInType switch
        {
            FadeInTypes.Typewriter => relativePosition < FadeInAmount ? 1 : 0,
            FadeInTypes.Fade => GetFadeProgress(
                MathF.Max(0, relativePosition - 0.05f), MathF.Min(1, relativePosition + 0.05f)),
            _ => throw new InvalidOperationException($"Invalid fade in type: {FadeInType}"),
        };

        // The limits at 0 and 1 shorten the span at the ends of the text, but it stays at least
        // 0.05 wide, so this does not divide by 0.
        float GetFadeProgress(float from, float to) => Math.Clamp((FadeInAmount - from) / (to - from), 0, 1);
    }

    void SetCharacterAlpha(TextLayout layout, int index, float alpha)
    {
        ref readonly var character = ref layout.Characters[index];
        if (!character.HasGlyph)
            return;
        // Scales the label's own alpha, so that a translucent label does not become opaque: 128 at
        // half progress gives 64.
        var fullAlpha = ((Color32)TextMesh.Color).A;
        foreach (ref var vertexColor in layout.Meshes[character.MeshIndex].Colors.AsSpan(character.FirstVertexIndex, 4))
            vertexColor.A = (byte)(fullAlpha * alpha);
    }

    string ParseTextEffects(string text)
    {
        // Needed even without available effects, or the ranges of the old text would act on the
        // new one.
        textEffects.Clear();
        if (AvailableEffects is not null)
            text = EffectMarkup.Parse(text, AvailableEffects, textEffects);
        // A brace that is left over hints at an unknown or incomplete tag. Escaped braces are
        // ordinary characters of the text, so they are taken out before the check.
        if (text.Replace(LocManager.EscapeMarkup("{"), "").Contains('{'))
            QVLog.Warning($"May not have successfully replaced all text tags in text: {text}, "
                + $"using {AvailableEffects?.Effects.Count ?? 0} effects on {Object.Name}");
        return text;
    }
}
