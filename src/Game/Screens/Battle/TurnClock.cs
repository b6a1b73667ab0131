using SkiaSharp;

namespace Korvu.Game.Screens.Battle;

/// <summary>
/// A ring that shrinks during the turn, with the remaining time below it. <see cref="PNL_GameplayUI"/> adds a second
/// ring around the gong as a reminder near the end of the turn. The same clock runs, without the time, while the
/// starting hands are chosen.
/// </summary>
sealed class TurnClock : Component
{
    const int Short = 10;

    static readonly Color Hurry = Color.Parse("#FF5A4A");

    public static Sprite RingPicture { get; } = new(256, 256, canvas =>
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, Color = SKColors.White, Style = SKPaintStyle.Stroke, StrokeWidth = 15,
        };
        canvas.DrawCircle(128, 128, 117, paint);
    });

    public Image ring = null!;

    /// <summary>The text with the remaining time. Any of these parts may be missing.</summary>
    public UILocLabelTextMesh? time;

    float seconds, left;
    int shown = -1;
    Color color;

    public float Left => left;

    /// <summary>Starts again. A turn without a limit shows a full ring and no time.</summary>
    public void Run(float duration, Color turnColor)
    {
        (seconds, left, shown, color) = (duration, duration, -1, turnColor);
        (ring.FillAmount, ring.Color) = (1, turnColor);
        time?.Background.Object.SetActive(duration > 0);
    }

    public void Stop() => (seconds, left, ring.FillAmount) = (0, 0, 0);

    protected override void Update()
    {
        if (seconds <= 0)
            return;
        left = MathF.Max(0, left - Time.Delta);
        ring.FillAmount = left / seconds;
        var whole = (int)MathF.Ceiling(left);
        if (whole == shown)
            return;
        shown = whole;
        ring.Color = whole <= Short ? Hurry : color;
        time?.SetTextDirectly($"{whole / 60}:{whole % 60:00}");
        if (whole is < Short and > 0)
            time?.Object.Leap();
    }
}
