/*
 * Builds scenes with particle systems and lines, lets them run for less than a second and saves
 * the frames as a picture for each test. The constructor sets up the camera and the ground that
 * both tests share. Each test adds its effects and hands the window to a FilmStrip, which advances
 * the time, captures the frames and writes the sheet. No pixels are compared, so a test fails only
 * if something throws, and whether the effects look right has to be judged by eye.
 */
using System.Numerics;
using Korvu.Engine.Canvases;
using Korvu.Engine.Effects;
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;
using Korvu.Engine.Windows;
using SkiaSharp;

namespace Korvu.Engine.Tests;

/// <summary>Saves several frames of moving effects for developers to look at.</summary>
[Collection("Drawing")]
public sealed class EffectPictureTests : IDisposable
{
    readonly World world = new();
    readonly GameWindow window;
    readonly Camera camera;

    public EffectPictureTests()
    {
        window = new GameWindow(world, width: 960, height: 540);
        camera = new SceneObject("camera") { LocalPosition = new(0, 7, -9), LocalAngles = new(36, 0, 0) }.Add<Camera>();
        (camera.FieldOfView, camera.TopColor, camera.BottomColor) =
            (40, Color.Parse("#27305A"), Color.Parse("#7A4B72"));
        // The ground is a flat plane at height 0. The effects are placed slightly above it.
        new SceneObject("ground") { LocalScale = new(10, 1, 6) }.Add<MeshRenderer>(ground =>
            (ground.Mesh, ground.Material) =
                (Shapes.HorizontalPlane(), new Material("ground", Shader.Unlit) { Color = Color.Parse("#C9A27C") }));
    }

    public void Dispose()
    {
        window.Dispose();
        world.Dispose();
    }

    /// <summary>
    /// The effects stand in two rows, four at z = 1.6 and three at z = -1.4, so that they can be
    /// told apart in one picture. Together they use bursts and steady emission, the different
    /// facings, trails, orbits, drag and a canvas.
    /// </summary>
    [Fact]
    public void Particles_of_every_kind_are_drawn()
    {
        // At 60 particles per second that live between 0.5 and 0.9 seconds, roughly 30 to 54 are
        // alive once the fire burns steadily.
        AddEffect(x: -3.6f, z: 1.6f, fire =>
        {
            (fire.Loops, fire.ParticlesPerSecond, fire.EmissionShape, fire.Speed, fire.Lifetime) =
                (true, 60, EmissionShapes.Cone(maxTiltDegrees: 12, radius: 0.3f), (1, 1.8f), (0.5f, 0.9f));
            (fire.Size, fire.Glow, fire.SwaySpeed) = ((0.5f, 0.9f), 0.9f, 0.3f);
            fire.ColorOverLife = new((0, Color.Parse("#FFE08A")), (0.4f, Color.Parse("#FF7A2E")),
                (1, Color.Parse("#C0203000")));
        });
        // The second burst comes after 0.5 seconds, in the middle of the recorded time, so the
        // sheet shows fresh sparks next to fading ones.
        AddEffect(x: -1.2f, z: 1.6f, sparks =>
        {
            (sparks.Bursts, sparks.Speed, sparks.Acceleration, sparks.Drag) =
                ([new(0, 50), new(0.5f, 30)], (3, 7), new(0, -9, 0), 1.5f);
            (sparks.Facing, sparks.MotionBlurSeconds, sparks.Size, sparks.Glow) =
                (ParticleFacing.AlongMotion, 0.08f, 0.14f, 1);
            (sparks.Pictures, sparks.Colors) =
                ([ParticlePictures.Dot], [Color.Parse("#FFF3B0"), Color.Parse("#FFB432")]);
        });
        // The two rings start 0.15 seconds apart and live for 0.6 seconds. The second one is gone
        // after 0.75 seconds, before the last two frames are taken.
        AddEffect(x: 1.2f, z: 1.6f, wave =>
        {
            (wave.Bursts, wave.Speed, wave.Size, wave.Facing) =
                ([new(0, 1), new(0.15f, 1)], 0, 3, ParticleFacing.Upwards);
            (wave.Pictures, wave.SizeOverLife, wave.Lifetime) =
                ([ParticlePictures.Ring], new([(0, 0.1f), (1, 1)], startSlope: 3), 0.6f);
        });
        // The stars spin either way, and their trails last 0.35 seconds, long enough to stretch
        // over several of the recorded frames.
        AddEffect(x: 3.6f, z: 1.6f, stars =>
        {
            (stars.Bursts, stars.EmissionShape, stars.Speed, stars.Acceleration) =
                ([new(0, 8)], EmissionShapes.Cone(maxTiltDegrees: 40), (4, 5), new(0, -8, 0));
            (stars.TrailSeconds, stars.Pictures, stars.Size, stars.Spin) =
                (0.35f, [ParticlePictures.Star], 0.5f, (-300, 300));
            stars.Colors = [Color.Parse("#58C878"), Color.Parse("#4AA0FA"), Color.Parse("#FF6FA0")];
        });
        // The halo is prewarmed, so the ring is already filled in the first frame. At 20 particles
        // per second it would otherwise still be sparse at the end of the recording.
        AddEffect(x: -3f, z: -1.4f, halo =>
        {
            (halo.Loops, halo.IsPrewarmed, halo.ParticlesPerSecond, halo.EmissionShape, halo.Speed) =
                (true, true, 20, EmissionShapes.Ring(radius: 0.9f), 0);
            (halo.OrbitSpeed, halo.ParticlesMoveWithObject, halo.Glow, halo.Size, halo.Acceleration) =
                (180, true, 1, 0.35f, new(0, 0.8f, 0));
        });
        AddEffect(x: 0, z: -1.4f, petals =>
        {
            // The oval is centred in the sprite and reaches from 1 to 31 across and from 4 to 20
            // down. The free margin keeps its smooth edge from being cut off. It is white so that
            // the particle colours can tint it.
            var petal = new Sprite(32, 24, canvas =>
            {
                using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
                canvas.DrawOval(16, 12, 15, 8, paint);
            });
            (petals.Loops, petals.IsPrewarmed, petals.ParticlesPerSecond, petals.EmissionShape, petals.Speed) =
                (true, true, 15, EmissionShapes.Box(new(3, 2, 1)), 0);
            (petals.Acceleration, petals.Drag, petals.SwaySpeed, petals.Spin, petals.Lifetime) =
                (new(0.5f, -1, 0), 2, 0.5f, (-200, 200), 3);
            (petals.Pictures, petals.Colors) = ([petal], [Color.Parse("#FFB7C8"), Color.Parse("#FF9AB4")]);
        });
        // High drag soon stops the fast start, so the puff spreads and then hangs in place. The
        // size curve lets it swell until 0.3 of its life and then shrink to nothing.
        AddEffect(x: 3f, z: -1.4f, smoke =>
        {
            (smoke.Bursts, smoke.EmissionShape, smoke.Speed, smoke.Drag, smoke.Size) =
                ([new(0, 14)], EmissionShapes.Ring(radius: 0.2f), (2, 3), 4, (0.6f, 1));
            (smoke.Pictures, smoke.Colors) = ([ParticlePictures.Dot], [Color.Parse("#FFF4DC"), Color.Parse("#E8D5C0")]);
            smoke.SizeOverLife = new([(0, 0.3f), (0.3f, 1), (1, 0)]);
        });
        var canvas = new SceneObject("canvas").Add<Canvas>(canvas => canvas.Mode = CanvasMode.Overlay);
        canvas.Object.Add<CanvasScaler>();
        var button = new SceneObject("button", canvas.Object).Add<Image>(image => image.Color = Color.Parse("#4AA0FA"));
        button.RectTransform.Place(new(0.5f, 1), new(0, -40), new(300, 90));
        // This system sits below a button on the canvas, so its lengths are on the scale of the
        // 300 by 90 button. That is why its size and speeds are so much larger than those of the
        // effects in the world.
        new SceneObject("coins", button.Object).Add<ParticleSystem>(coins =>
        {
            (coins.Bursts, coins.EmissionShape, coins.Speed, coins.Acceleration) =
                ([new(0, 12)], EmissionShapes.Fan(), (200, 400), new(0, -500, 0));
            (coins.Size, coins.Pictures, coins.Colors) = (40, [ParticlePictures.Dot], [Color.Parse("#FFB432")]);
        });
        // The frames show the effects after 0.1 to 0.9 seconds. Three columns give three rows, and
        // each frame of 960 by 540 is reduced to 640 by 360.
        new FilmStrip(window, columnCount: 3).Capture(count: 9, intervalSeconds: 0.1f)
            .Save("particles", frameWidth: 640);

        // A height of 0.2 keeps the effects just above the ground.
        static void AddEffect(float x, float z, Action<ParticleSystem> setUp) =>
            new SceneObject("particles") { LocalPosition = new(x, 0.2f, z) }.Add(setUp);
    }

    [Fact]
    public void Lines_are_drawn()
    {
        // The path is a single ">" that points to the right. The texture repeats so that a row of
        // them can fill the whole length of the line, and it is white so that the line's colour
        // decides how it looks.
        var chevrons = Texture.Paint("chevrons", 64, 64, canvas =>
        {
            using var paint = new SKPaint
            {
                IsAntialias = true, Color = SKColors.White, Style = SKPaintStyle.Stroke, StrokeWidth = 14,
            };
            using var path = SKPath.ParseSvgPathData("M 14 6 L 40 32 L 14 58");
            canvas.DrawPath(path, paint);
        }, repeats: true);
        new SceneObject("arrow").Add<LineRenderer>(line =>
        {
            // The count is set before the loop so that points 0 to 9 exist when they are assigned.
            // They form an arc from x = -4 to x = 3.2 that starts and ends at height 0.3 and rises
            // to almost 1.9 in the middle.
            line.Count = 10;
            for (var i = 0; i < 10; i++)
                line[i] = new(-4 + i * 0.8f, 0.3f + MathF.Sin(i * MathF.PI / 9) * 1.6f, 1.5f);
            (line.Width, line.TextureLength, line.TextureScrollSpeed, line.SegmentsBetweenPoints) =
                (0.6f, 0.5f, 2, 3);
            (line.Material.MainTexture, line.Color) = (chevrons, Color.Parse("#FFB432"));
            // The start of the line fades in over the first fifth of its length.
            line.ColorGradient = new((0, Color.Clear), (0.2f, Color.White), (1, Color.White));
        });
        new SceneObject("flat").Add<LineRenderer>(line =>
        {
            // A height of 0.02 keeps the line from lying in the same plane as the ground, where
            // the two would compete for the same depth. It faces upwards and is pointed at both
            // ends, because the width curve goes from 0 to 1 and back to 0.
            line.SetPoints([new(-4, 0.02f, -1), new(0, 0.02f, -2), new(4, 0.02f, -1)]);
            (line.Width, line.FacingDirection, line.SegmentsBetweenPoints, line.WidthCurve, line.Color) =
                (0.5f, Vector3.UnitY, 8, new([(0, 0), (0.5f, 1), (1, 0)]), Color.Parse("#E23E48"));
        });
        // Four frames 0.1 seconds apart are enough to see the chevrons scroll along the arrow.
        new FilmStrip(window, columnCount: 2).Capture(count: 4, intervalSeconds: 0.1f).Save("lines", frameWidth: 640);
    }
}
