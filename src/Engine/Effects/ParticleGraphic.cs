using Korvu.Engine.Canvases;

namespace Korvu.Engine.Effects;

/// <summary>Draws a particle system on a canvas.</summary>
sealed class ParticleGraphic : Graphic
{
    public ParticleSystem System { get; set; } = null!;

    public Canvas? Canvas { get; set; }

    protected internal override void Draw(QuadBatcher quads)
    {
        if (System.Particles.IsEmpty || !Canvas.IsAlive() || !Matrix4x4.Invert(Object.WorldMatrix, out var fromWorld))
            return;
        quads.AddTransform(fromWorld);
        System.Draw(quads, ViewDirections.Of(Canvas));
    }
}
