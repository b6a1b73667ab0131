/*
 * Displays one message, fades it out after a while and destroys it. The text has to be set before
 * SetDuration, which measures its length, and before FitToText, which sizes the strip to it. Close
 * reports the end through OnAlertClosed, whether the time ran out or other code called it.
 */
using Korvu.Engine.Tweens;

namespace Korvu.Game.UI.Alerts;

/// <summary>A short message on a strip of cloth.</summary>
public sealed class TextAlert : Component
{
    const float MaxTextWidth = 1100, TextMargin = 65, ReactionTime = 0.8f, TimePerLetter = 0.06f;

    Routine? closingRoutine;

    public event Action<TextAlert>? OnAlertClosed;

    public UILocLabelTextMesh Label { get; set; } = null!;

    public void SetDuration(float _duration)
    {
        StopRoutine(closingRoutine);
        // Long texts stay longer than asked. For 40 letters and a duration of 3, the reading time
        // is 0.8 + 40 * 0.06 = 3.2 seconds, which exceeds 1.5, and a fade of 1.5 seconds follows.
        // An infinite duration never gets to the fade.
        var readingTime = ReactionTime + Label.TextMesh.Text.Length * TimePerLetter;
        closingRoutine = StartRoutine(
            FadeOutAndClose(visibleTime: MathF.Max(_duration / 2, readingTime), fadeTime: _duration / 2));
    }

    public void SetText(string _text) => Label.SetTextDirectly(_text);

    public void SetText(int _textLocID) => Label.Set(_textLocID);

    public void SetHeight(float height) => this.Area.AnchoredPosition = new(0, height);

    public void SetColor(Color _color)
    {
        // The colour only selects the strip: violet for white, green with a tick if green exceeds
        // red, otherwise red with a cross. Its alpha is kept for both strip and text.
        var isNeutral = _color with { A = 1 } == Color.White;
        Get<ArtworkImage>()!.Artwork = isNeutral ? new ClothStrip(Palette.Violet)
            : _color.G > _color.R ? new ClothStrip(Palette.Green, ClothStrip.Symbol.Tick)
            : new ClothStrip(Palette.Red, ClothStrip.Symbol.Cross);
        var leftMargin = isNeutral ? TextMargin : ClothStrip.MarkAreaWidth;
        Label.Area.Fill(leftMargin, bottom: 20, right: TextMargin, top: 20);
        var white = Color.White.WithAlpha(_color.A);
        (Label.TextColour, Get<ArtworkImage>()!.Color) = (white, white);
    }

    internal void FitToText()
    {
        // The label stretches with the strip, so its SizeDelta is the negative sum of its margins,
        // such as (-130, -40) for a neutral message.
        var margins = -Label.Area.SizeDelta;
        this.Area.SizeDelta = Label.TextMesh.GetPreferredSize(MaxTextWidth) + margins;
    }

    internal void Close()
    {
        OnAlertClosed?.Invoke(this);
        Object.Destroy();
    }

    protected override void OnEnable()
    {
        Object.LocalScale = new(0.7f);
        Object.ScaleTo(1, 0.25f).WithEase(Ease.OutBack);
    }

    // The player can change the language while the message is visible.
    protected override void LateUpdate() => FitToText();

    IEnumerator FadeOutAndClose(float visibleTime, float fadeTime)
    {
        yield return Wait.Seconds(visibleTime);
        yield return Get<CanvasGroup>()!.FadeTo(0, fadeTime);
        Close();
    }
}
