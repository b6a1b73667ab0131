using Korvu.Engine.Canvases;
using Korvu.Engine.Effects;
using Korvu.Game.Screens.Battle.Before;
using Korvu.Game.UI.Materials;
using Korvu.Game.UI.Widgets;
using SkiaSharp;

namespace Korvu.Game.Screens.Results;

/// <summary>The stage on which a match ends: night sky, curtains, and a board along the lower edge for what was earned.</summary>
sealed class Theatre : Component
{
    const float Closed = 760;

    static readonly Sprite Slip = new(26, 16, static canvas =>
    {
        using var slip = Craft.Round(Craft.Box(1, 1, 24, 14), 2);
        canvas.Fill(slip, SKColors.White, Craft.Of("#D8D0E0"));
    });

    Painting night = null!, left = null!, right = null!;
    SceneObject confetti = null!;

    /// <summary>The board; what stands on it is added here.</summary>
    public SceneObject Board { get; private set; } = null!;

    /// <summary>What plays on the stage, behind the curtains.</summary>
    public SceneObject Stage { get; private set; } = null!;

    public void SetMood(bool isWon)
    {
        night.Artwork = new TheatreNight(isWon);
        confetti.SetActive(isWon);
    }

    /// <summary>The curtains open from the middle.</summary>
    /// <param name="amount">0 where they meet, 1 where they hang aside.</param>
    public void Open(float amount)
    {
        left.Area.SizeDelta = new(210 + Closed * (1 - amount), left.Area.SizeDelta.Y);
        right.Area.SizeDelta = left.Area.SizeDelta;
    }

    public static Theatre AddTo(SceneObject root) => root.AddArea("Theatre").Fill().Object.Add<Theatre>(theatre =>
    {
        var all = theatre.Object;
        theatre.night = all.AddPainting(new TheatreNight(true), "Night");
        theatre.night.Area.Fill(-60, 0, -60, 0);
        theatre.Stage = all.AddArea("Stage").Fill().Object;
        theatre.confetti = all.AddArea("Confetti").Object;
        RectTransform.Of(theatre.confetti).At(new(0.5f, 1), new(0, 40), new(10));
        theatre.confetti.Add<ParticleSystem>(rain =>
        {
            (rain.Loops, rain.Rate, rain.Lifetime, rain.Size) = (true, 14, new(5, 8), new(16, 30));
            (rain.Speed, rain.Gravity, rain.Drag, rain.Wander, rain.Spin) = (new(20, 80), new(0, -90, 0), 0.5f, 60, new(-160, 160));
            (rain.Shape, rain.Pictures) = (ParticleShapes.Box(new(1700, 20, 0)), [Slip]);
            rain.Colors = [.. new[] { "#FFC93C", "#FF6A6A", "#5AC8F0", "#F070B8", "#8AE07A" }.Select(Color.Parse)];
        });
        (theatre.left, theatre.right) = (AddDrape(true), AddDrape(false));
        var valance = all.AddPainting(new Valance(Color.Parse("#D42E4C")), "Valance");
        valance.Area.Between(new(0, 1), Vector2.One, -4, -110, -4, 0);
        theatre.Board = all.AddDrawing(static (canvas, area) =>
        {
            using var front = Craft.Round(area, 0);
            canvas.Planks(front, Dyes.Beam.ToSkia(), 90, upright: false, ink: 0);
            using var lip = Craft.Round(new SKRect(area.Left, area.Top - 4, area.Right, area.Top + 18), 0);
            canvas.Stroke(lip, Craft.Ink, 12);
            canvas.Fill(lip, Craft.Of("#FFE0A0"), Craft.Of("#D88A50"));
        }, 14, "Board").Object;
        RectTransform.Of(theatre.Board).Between(Vector2.Zero, new(1, 0), -60, -10, -60, -170);

        Painting AddDrape(bool isLeft)
        {
            var drape = all.AddPainting(new Drape(isLeft), "Curtain");
            drape.RaycastTarget = false;
            drape.Area.At(new(isLeft ? 0 : 1, 1), default, new(210, 930));
            return drape;
        }
    });
}
