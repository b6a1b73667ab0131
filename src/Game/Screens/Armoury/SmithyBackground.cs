/*
 * Builds a smithy scene from layers and moves parts of it. AddTo creates an area for the fire and
 * puts this component on it; AddParts then adds the layers of the fire there, and the wall,
 * embers, note, smith, anvil and sparks to the screen itself, from back to front. PaintWall cuts
 * an opening into the wall at the place that AddTo gave to the fire, so both depend on the same
 * constants. AddParts also fills the fields that Update needs to move the flames and
 * PlayHammerBlow needs to swing the smith.
 */
using Korvu.Engine.Effects;
using Korvu.Engine.Tweens;
using SkiaSharp;

namespace Korvu.Game.Screens.Armoury;

/// <summary>The wall behind a screen with cards. It has a fireplace and a smith on the right.</summary>
sealed class SmithyBackground : Component
{
    /// <summary>
    /// Twice FireCenterFromRight. The embers get an area of this width at the right edge, so its
    /// middle is also the middle of the fire.
    /// </summary>
    public const float FireplaceWidth = 780;

    /// <summary>
    /// FloorY counts downwards from the top of the screen. With these values, the fire begins 390 +
    /// 350 = 740 left of the right edge and ends 40 left of it.
    /// </summary>
    const float FireCenterFromRight = 390, FireHalfWidth = 350, FloorY = 900;

    /// <summary>
    /// Filled from the back row to the front row. Update also uses the index, to shift the phase of
    /// each row.
    /// </summary>
    readonly List<(RectTransform Area, float Speed)> flameRows = [];
    ArtworkImage smith = null!;
    ParticleSystem sparks = null!;

    public static SmithyBackground AddTo(SceneObject screen)
    {
        var fire = screen.AddArea("Fire");
        // The area hangs from the top right corner, from 140 above the screen down to the floor
        // line, so that it fills the opening in the wall.
        fire.SetAnchorsAndMargins(Vector2.One, Vector2.One, left: -(FireCenterFromRight + FireHalfWidth),
            bottom: -FloorY, right: FireCenterFromRight - FireHalfWidth, top: -140);
        return fire.Object.Add<SmithyBackground>(background => background.AddParts(screen));
    }

    public void PlayHammerBlow()
    {
        // A blow that is still running would otherwise go on setting the same angles as the new
        // one.
        smith.Object.KillTweens();
        // The smith leans back to 0.3 * -30 = -9 degrees, swings to -9 + 0.15 * 190 = 19.5 degrees
        // and then returns to 0. The pieces meet at these angles, so a change to one number needs
        // a change to its neighbour.
        Tween.Start(smith.Object, seconds: 0.42f,
            progress => smith.Object.LocalAngles = new(0, 0, progress < 0.3f ? progress * -30
                : progress < 0.45f ? -9 + (progress - 0.3f) * 190 : 19.5f * (1 - (progress - 0.45f) / 0.55f)))
            .WithEase(Ease.Linear);
        StartRoutine(EmitSparks());

        IEnumerator EmitSparks()
        {
            // The swing ends after 0.45 * 0.42 = 0.19 seconds, so the sparks fly just before the
            // lowest point.
            yield return Wait.Seconds(0.17f);
            sparks.Emit(46);
        }
    }

    protected override void Update()
    {
        // The remainder is taken before the cast, because a large float would be too coarse for
        // smooth motion.
        var time = (float)(Time.Now % 1000);
        for (var i = 0; i < flameRows.Count; i++)
        {
            var (area, speed) = flameRows[i];
            // The index gives each row another phase, and the factors 0.7 and 0.6 keep width,
            // height and position from moving in step.
            area.Object.LocalScale = new(1 + MathF.Sin(time * speed * 0.7f + i) * 0.02f,
                1 + MathF.Sin(time * speed + i * 2) * 0.06f, 1);
            area.AnchoredPosition = new(MathF.Sin(time * speed * 0.6f + i * 1.7f) * 12, 0);
        }
    }

    void AddParts(SceneObject screen)
    {
        // Added first, so that the glow lies behind the flames. Its centre is 260 above the bottom
        // of the fire.
        Object.AddCustomPainting(static (canvas, area) =>
        {
            using var shader = SKShader.CreateRadialGradient(new(area.MidX, area.Bottom - 260), 620,
                [Skia.Hex("#FFB040"), Skia.Hex("#F5702A"), Skia.Hex("#C83C30"), Skia.Hex("#7A2038"),
                    Skia.Hex("#3A1030")], [0, 0.25f, 0.5f, 0.76f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = shader, IsDither = true };
            canvas.DrawRect(area, paint);
        }, name: "Heat").Area.Fill();
        foreach (var (color, height, flameCount, speed) in (ReadOnlySpan<(string, float, int, float)>)
            [("#B8303A", 640, 8, 1.3f), ("#DC4A2C", 490, 9, 1.9f), ("#F5782A", 340, 10, 2.6f),
                ("#FFB038", 210, 12, 3.4f)])
        {
            // From back to front, the rows become shorter, brighter and faster. The height also
            // serves as the seed, so that the rows differ in shape.
            var flameRow = Object.AddCustomPainting(
                (canvas, area) => canvas.DrawFlames(area, Skia.Hex(color), seed: (int)height, flameCount),
                overhang: 30, name: "Flames");
            // The 30 extra units on both sides hide the motion: a row 760 wide loses at most 7.6
            // per side by scaling and moves by 12.
            flameRow.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: -30, right: -30, top: -height);
            // With the pivot at the bottom, scaling moves the tips of the flames while their base
            // stays in place.
            flameRow.Area.Pivot = new(0.5f, 0);
            flameRows.Add((flameRow.Area, speed));
        }
        Object.AddCustomPainting(static (canvas, area) => canvas.DrawCoals(area), overhang: 60, name: "Coals")
            .Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), top: -96);
        var wall = screen.AddCustomPainting(PaintWall, name: "Wall");
        wall.IsRaycastTarget = true;
        wall.Area.Fill(left: -60, right: -60);
        AddEmbers(screen);

        var note = screen.AddPaper();
        note.IsRaycastTarget = false;
        note.Area.Place(anchor: Vector2.One, position: new(-400, -236), size: new(300, 150));
        note.Object.LocalAngles = new(0, 0, 3);
        note.Object.AddLabel(LocIDs.Armory_CardCrafting_EssenceInfo, TextStyle.Body with { Size = 33 })
            .Area.Fill(20, 10, 20, 10);

        smith = screen.AddCutoutPicture("smith");
        smith.Area.Place(anchor: new(1, 0), position: new(-178, 180), size: new(560, 650), pivot: new(0.5f, 0));
        screen.AddCutoutPicture("anvil")
            .Area.Place(anchor: new(1, 0), position: new(-240, 136), size: new(420, 262), pivot: new(0.5f, 0));
        var hotIron = screen.AddArea("Iron");
        hotIron.Place(anchor: new(1, 0), position: new(-226, 372), size: new(10, 10), pivot: new(0.5f));
        // The system keeps running with a rate of 0, so sparks appear when PlayHammerBlow calls
        // Emit.
        sparks = hotIron.Object.Add<ParticleSystem>(static spray =>
        {
            (spray.PlaysOnEnable, spray.Lifetime, spray.Size, spray.Speed, spray.Drag) =
                (true, (0.25f, 0.7f), (10, 22), (400, 1100), 1.5f);
            (spray.EmissionShape, spray.Acceleration, spray.MotionBlurSeconds, spray.ParticlesPerSecond, spray.Loops) =
                (EmissionShapes.Fan(radius: 30), new(0, -900, 0), 0.05f, 0, true);
            (spray.Pictures, spray.Colors) =
                ([ParticlePictures.Dot], [Color.Parse("#FFF8C8"), Color.Parse("#FFC440"), Color.Parse("#FF8A2A")]);
        });
    }

    static void PaintWall(SKCanvas canvas, SKRect area)
    {
        // The wall is 60 wider than the screen on both sides, so 60 is subtracted to get back to
        // the right edge that AddTo measures from.
        var fireX = area.Right - 60 - FireCenterFromRight;
        var fireLight = (Position: new SKPoint(fireX, 420), Reach: 620f);
        canvas.DrawBricks(area, fireLight);
        var fireplace = new SKRect(fireX - FireHalfWidth, 150, fireX + FireHalfWidth, FloorY);
        const float archHeight = 280;
        canvas.DrawArchAround(fireplace, archHeight);
        // The fire is behind the wall and shows through this opening.
        using (var opening = ArmouryScenery.CreateArchedOpening(fireplace, archHeight))
        using (var clearingPaint = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.Clear })
        {
            // Clear erases what is already painted here, so the bricks must come before it and the
            // outline after it.
            canvas.DrawPath(opening, clearingPaint);
            canvas.Stroke(opening, Skia.Ink, width: 8);
        }
        using var floor = Skia.RoundRect(new(area.Left, FloorY, area.Right, area.Bottom + 20), 0);
        canvas.DrawPlanks(floor, Skia.Hex("#6A3048"), plankWidth: 62, upright: false);
        canvas.DrawGlow(fireX, FloorY + 10, radius: 560, Skia.Hex("#FF8A30"), strength: 0.45f);
    }

    static void AddEmbers(SceneObject screen)
    {
        var emberArea = screen.AddArea("Embers");
        emberArea.SetAnchorsAndMargins(new(1, 0), Vector2.One, left: -FireplaceWidth, bottom: 100);
        // Embers start at rest and rise by acceleration alone. With 9 per second and a life of 3
        // to 6 seconds, between 27 and 54 are visible, and prewarming shows them from the first
        // frame.
        emberArea.Object.Add<ParticleSystem>(static embers =>
        {
            (embers.Loops, embers.IsPrewarmed, embers.ParticlesPerSecond, embers.Lifetime, embers.Size, embers.Speed) =
                (true, true, 9, (3, 6), (5, 13), 0);
            (embers.EmissionShape, embers.Acceleration, embers.SwaySpeed, embers.Glow) =
                (EmissionShapes.Box(new(700, 700, 0)), new(0, 46, 0), 60, 1);
            (embers.Pictures, embers.Colors) =
                ([ParticlePictures.Dot], [Color.Parse("#FFE08A"), Color.Parse("#FF9A3A")]);
            embers.ColorOverLife = new((0, Color.Clear), (0.2f, Color.White), (0.7f, Color.White), (1, Color.Clear));
        });
    }
}
