/*
 * Draws a particle system as part of a canvas, by handing the canvas's quads and view directions
 * to the system's own drawing method.
 */
using Korvu.Engine.Canvases;

namespace Korvu.Engine.Effects;

sealed class ParticleGraphic : Graphic
{
    public ParticleSystem ParticleSystem { get; set; } = null!;

    public Canvas? Canvas { get; set; }

    protected internal override void Draw(QuadBatcher quads)
    {
        // An object scaled to zero has no inverse matrix and shows nothing.
        if (ParticleSystem.Particles.IsEmpty || !Canvas.IsAlive()
            || !Matrix4x4.Invert(Object.WorldMatrix, out var worldToObject))
            return;
        // The particle system adds corners in world coordinates, which this brings into the
        // object's space.
        quads.AddTransform(worldToObject);
        ParticleSystem.Draw(quads, ViewDirections.Of(Canvas));
    }
}
