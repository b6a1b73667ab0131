/*
 * Puffs out a small burst of dust clouds whenever Emit is called. The particle system is built on
 * the first call and reused afterwards, and its pictures come from one sprite shared by all
 * instances.
 */
using Korvu.Engine.Effects;
using SkiaSharp;

namespace Korvu.Game.Creatures;

public sealed class Dust : Component
{
    /// <summary>
    /// The circles stay within 10 to 85 horizontally and 17 to 82 vertically, which leaves room for
    /// the outline on the 96 pixel canvas.
    /// </summary>
    internal static Sprite Cloud { get; } = new(96, 96, static canvas =>
    {
        using var path = Skia.Path(static builder =>
        {
            foreach (var (x, y, radius) in new[] { (48f, 50f, 26f), (30f, 42f, 20f), (64f, 38f, 21f),
                (36f, 62f, 19f), (62f, 62f, 20f) })
                builder.AddCircle(x, y, radius);
        });
        // The outline must come first: the fill then covers the arcs inside the cloud, where the
        // circles overlap.
        canvas.Stroke(path, Skia.Ink, 6);
        canvas.Fill(path, SKColors.White);
    });

    ParticleSystem? cloudParticles;

    public void Emit()
    {
        // The layer is copied at the first burst, so it must be set on the owner before that.
        cloudParticles ??= new SceneObject("Clouds", Object) { Layer = Object.Layer, LocalPosition = new(0, 0.16f, 0) }
            .Add<ParticleSystem>(static particles =>
            {
                (particles.PlaysOnEnable, particles.Pictures, particles.Colors) =
                    (false, [Cloud], [Color.Parse("#FFF3DC"), Color.Parse("#F4DDBF")]);
                (particles.EmissionShape, particles.Speed, particles.Drag) =
                    (EmissionShapes.Ring(0.35f), new(1.1f, 2), 3.4f);
                (particles.Lifetime, particles.Size, particles.Spin) =
                    (new(0.35f, 0.6f), new(0.22f, 0.4f), new(-60, 60));
                (particles.Acceleration, particles.ColorOverLife) =
                    (new(0, 0.5f, 0), new((0, Color.White), (0.5f, Color.White), (1, Color.Clear)));
                particles.SizeOverLife = new([(0, 0.5f), (0.3f, 1), (1, 0.7f)]);
            });
        cloudParticles.Emit(9);
    }
}
