using SkiaSharp;

namespace Korvu.Game.Screens.Battle;

/// <summary>
/// A ring that shrinks during the turn, with the remaining time below it. <see cref="PNL_GameplayUI"/> adds a second
/// ring around the gong as a reminder near the end of the turn. The same clock runs, without the time, while the
/// starting hands are chosen.
/// </summary>
sealed class TurnClock : Component
{
    const int WarningTime = 10;

    static readonly Color WarningColor = Color.Parse("#FF5A4A");

    public static Sprite RingPicture { get; } = new(256, 256, canvas =>
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, Color = SKColors.White, Style = SKPaintStyle.Stroke, StrokeWidth = 15,
        };
        canvas.DrawCircle(128, 128, 117, paint);
    });

    public Image ring = null!;

    /// <summary>The text with the remaining time, if there is one.</summary>
    public UILocLabelTextMesh? time;

    float seconds, remaining;
    int shownSeconds = -1;
    Color color;

    public float Remaining => remaining;

    /// <summary>Starts again. A turn without a limit shows a full ring and no time.</summary>
    public void Run(float duration, Color turnColor)
    {
        (seconds, remaining, shownSeconds, color) = (duration, duration, -1, turnColor);
        (ring.FillAmount, ring.Color) = (1, turnColor);
        time?.Background.Object.SetActive(duration > 0);
    }

    public void Stop() => (seconds, remaining, ring.FillAmount) = (0, 0, 0);

    protected override void Update()
    {
        if (seconds <= 0)
            return;
        remaining = MathF.Max(0, remaining - Time.Delta);
        ring.FillAmount = remaining / seconds;
        var wholeSeconds = (int)MathF.Ceiling(remaining);
        if (wholeSeconds == shownSeconds)
            return;
        shownSeconds = wholeSeconds;
        ring.Color = wholeSeconds <= WarningTime ? WarningColor : color;
        time?.SetTextDirectly($"{wholeSeconds / 60}:{wholeSeconds % 60:00}");
        if (wholeSeconds is < WarningTime and > 0)
            time?.Object.Bounce();
    }
}
