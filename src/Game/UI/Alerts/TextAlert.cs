using Korvu.Engine.Tweens;

namespace Korvu.Game.UI.Alerts;

/// <summary>A short message that fades away by itself.</summary>
public sealed class TextAlert : Component
{
    const float MaxWidth = 1100, Margin = 65, ReactionTime = 0.8f, TimePerLetter = 0.06f;

    Routine? closingRoutine;

    /// <summary>Raised just before the message is destroyed.</summary>
    public event Action<TextAlert>? OnAlertClosed;

    public UILocLabelTextMesh Label { get; set; } = null!;

    /// <summary>
    /// The message is fully visible for half of the duration, or longer if the text is long. Then it fades out during
    /// the other half.
    /// </summary>
    public void SetDuration(float _duration)
    {
        StopRoutine(closingRoutine);
        var readingTime = ReactionTime + Label.TextMesh.Text.Length * TimePerLetter;
        closingRoutine = StartRoutine(FadeOutAndClose(MathF.Max(_duration / 2, readingTime), _duration / 2));
    }

    /// <summary>Shows a text that needs no translation.</summary>
    public void SetText(string _text) => Label.SetTextDirectly(_text);

    public void SetText(int _textLocID) => Label.Set(_textLocID);

    /// <summary>Moves the message up by this distance from its normal position.</summary>
    public void SetHeight(float height) => this.Area.AnchoredPosition = new(0, height);

    /// <summary>
    /// Chooses the cloth behind the text by a colour: violet cloth for white, green cloth with a tick for green, and
    /// red cloth with a cross for any other colour.
    /// </summary>
    public void SetColor(Color _color)
    {
        var isPlain = _color with { A = 1 } == Color.White;
        Get<Painting>()!.Artwork = isPlain ? new ClothStrip(Palette.Violet)
            : _color.G > _color.R ? new ClothStrip(Palette.Green, true)
            : new ClothStrip(Palette.Red, false);
        Label.Area.Fill(isPlain ? Margin : ClothStrip.MarkWidth, 20, Margin, 20);
        (Label.TextColour, Get<Painting>()!.Color) = (Color.White.WithAlpha(_color.A), Color.White.WithAlpha(_color.A));
    }

    /// <summary>Fits the size of the cloth to the text.</summary>
    internal void FitToText() => this.Area.SizeDelta = Label.TextMesh.GetPreferredSize(MaxWidth) - Label.Area.SizeDelta;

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

    // The text changes its size when the player changes the language.
    protected override void LateUpdate() => FitToText();

    IEnumerator FadeOutAndClose(float visibleTime, float fadeTime)
    {
        yield return Wait.Seconds(visibleTime);
        yield return Get<CanvasGroup>()!.FadeTo(0, fadeTime);
        Close();
    }
}
