/*
 * Turns the living particles into quads that face the camera, follow their motion or lie flat on
 * the object's plane. In the world, the renderer's Draw fills its own batcher, while on a screen
 * canvas the graphic passes in the canvas's batcher. Both paths meet in the same loop, which adds
 * a particle's trail, if there is one, and then its picture. Corners are in world coordinates on
 * both paths.
 */
using Korvu.Engine.Canvases;

namespace Korvu.Engine.Effects;

public sealed partial class ParticleSystem
{
    /// <summary>On a screen canvas, <see cref="canvasGraphic"/> draws the particles, not this renderer.</summary>
    internal override bool MayBeSeenBy(Camera camera) =>
        particleCount > 0 && canvasGraphic is not { Enabled: true } && base.MayBeSeenBy(camera);

    /// <summary>
    /// Needs at least one particle, as otherwise min and max keep their extreme start values.
    /// MayBeSeenBy checks the count before it asks its base class.
    /// </summary>
    internal override (Vector3 Center, float Radius) WorldBoundingSphere
    {
        get
        {
            var (min, max, maxExtent) = (new Vector3(float.MaxValue), new Vector3(float.MinValue), 0f);
            foreach (ref var particle in Particles)
            {
                min = Vector3.Min(min, particle.Position);
                max = Vector3.Max(max, particle.Position);
                // A stretched picture or a trail reaches beyond the particle's position by about
                // the distance covered in that time.
                maxExtent = MathF.Max(maxExtent,
                    particle.Size + particle.Velocity.Length() * (MotionBlurSeconds + TrailSeconds));
            }
            // SizeOverLife may enlarge the particles.
            var (center, radius) = ((min + max) / 2, Vector3.Distance(min, max) / 2 + maxExtent * 2);
            return ParticlesMoveWithObject ? (Object.ToWorld(center), radius * ObjectScale) : (center, radius);
        }
    }

    /// <summary>
    /// Measures the X axis only and applies the result to all directions, so an object scaled by
    /// (2, 1, 1) counts as scaled by 2.
    /// </summary>
    float ObjectScale => Vector3.TransformNormal(Vector3.UnitX, Object.WorldMatrix).Length();

    internal override void Draw(Painter painter)
    {
        worldQuads.Begin(pixelsPerUnit: 1);
        worldQuads.SetStateForNextQuads(Matrix4x4.Identity, opacity: 1, clipRect: null);
        Draw(worldQuads, ViewDirections.Of(painter.CurrentCamera));
        // The corners are already in world coordinates, so no further matrix may be applied.
        worldQuads.Draw(painter, Matrix4x4.Identity);
    }

    internal void Draw(QuadBatcher quads, in ViewDirections view)
    {
        // Particles that don't move with the object got its matrix and scale when they were
        // emitted. Applying them again here would move and enlarge the particles twice.
        var (toWorld, scale) =
            ParticlesMoveWithObject ? (Object.WorldMatrix, ObjectScale) : (Matrix4x4.Identity, 1);
        for (var i = 0; i < particleCount; i++)
        {
            ref var particle = ref particles[i];
            var color = particle.Color * ColorOverLife[particle.LifeProgress];
            var size = particle.Size * SizeOverLife[particle.LifeProgress] * scale;
            if (color.A <= 0 || size <= 0)
                continue;
            var region = GetPicture(particle).GetOrPaintRegion(pixelsPerUnit: 1);
            if (TrailSeconds > 0)
                DrawTrail(quads, i, region, toWorld, size, color, view);
            DrawPicture(quads, particle, region, toWorld, size, color, view);
        }
    }

    void DrawPicture(QuadBatcher quads, in Particle particle, in AtlasRegion region, in Matrix4x4 toWorld, float size,
        Color color, in ViewDirections view)
    {
        // Right and Forward span the object's horizontal plane, so the picture lies flat and its
        // front points up.
        var (right, up) = Facing == ParticleFacing.Upwards
            ? (Vector3.Normalize(Object.Right), Vector3.Normalize(Object.Forward))
            : (view.Right, view.Up);
        var (position, height) = (Vector3.Transform(particle.Position, toWorld), size);
        if (Facing == ParticleFacing.AlongMotion)
        {
            // The picture still faces the camera, but the upper edge points in the direction of motion.
            var worldVelocity = Vector3.TransformNormal(particle.Velocity, toWorld);
            // Only the height grows, equally at both ends. At 4 units per second and 0.05 seconds
            // of blur, the picture becomes 0.2 units longer.
            height += worldVelocity.Length() * MotionBlurSeconds;
            var across = Vector3.Cross(view.GetDirectionToCamera(position), worldVelocity);
            // A particle that rests or flies straight at the camera has no visible direction. It
            // keeps the camera's axes, because normalizing a zero vector would give NaN.
            if (across.LengthSquared() > 1e-12f)
            {
                // With the camera towards +Z and motion towards +Y, the cross product points to
                // -X, so it is negated to get the right side.
                right = -Vector3.Normalize(across);
                up = Vector3.Normalize(worldVelocity);
            }
        }
        if (particle.Angle != 0)
        {
            var (sine, cosine) = MathF.SinCos(particle.Angle * MathF.PI / 180);
            (right, up) = (right * cosine + up * sine, up * cosine - right * sine);
        }
        var pictureSize = GetPicture(particle).Size;
        // The particle's size is the picture's height, and the width follows from the aspect
        // ratio. A picture of 64 x 32 pixels at size 1 is 2 units wide.
        var (toRightEdge, toUpperEdge) = (right * (size * pictureSize.X / pictureSize.Y / 2), up * (height / 2));
        var (uvUpperLeft, uvLowerRight) = (region.UpperLeft, region.LowerRight);
        quads.Add(region.Page.Material,
        [
            new ShapeCorner(position - toRightEdge - toUpperEdge, new Vector2(uvUpperLeft.X, uvLowerRight.Y), color),
            new ShapeCorner(position - toRightEdge + toUpperEdge, uvUpperLeft, color),
            new ShapeCorner(position + toRightEdge + toUpperEdge, new Vector2(uvLowerRight.X, uvUpperLeft.Y), color),
            new ShapeCorner(position + toRightEdge - toUpperEdge, uvLowerRight, color),
        ], glow: Glow);
    }

    /// <summary>
    /// Lays a ribbon from the particle's current position through its stored points, from the
    /// newest to the oldest. Every ribbon point samples the picture's middle column, so the
    /// picture's profile runs across the trail and is constant along it.
    /// </summary>
    void DrawTrail(QuadBatcher quads, int particleIndex, in AtlasRegion region, in Matrix4x4 toWorld, float size,
        Color color, in ViewDirections view)
    {
        Span<RibbonPoint> points = stackalloc RibbonPoint[PointsPerTrail + 1];
        var middleX = (region.UpperLeft.X + region.LowerRight.X) / 2;
        for (var i = 0; i <= PointsPerTrail; i++)
        {
            // The stored points are only renewed at intervals, so the current position comes first
            // to keep the trail attached to the particle.
            var position = i == 0
                ? particles[particleIndex].Position : trailPoints[particleIndex * PointsPerTrail + i - 1];
            // Falls from 1 at the particle to 0 at the end, and narrows and fades the trail alike.
            // With 8 points, it is 0.5 at index 4.
            var strength = 1 - i / (float)PointsPerTrail;
            points[i] = new RibbonPoint(Vector3.Transform(position, toWorld), size * RelativeTrailWidth * strength,
                color.WithAlpha(color.A * strength),
                UvLeft: new(middleX, region.UpperLeft.Y), UvRight: new(middleX, region.LowerRight.Y));
        }
        Ribbon.Add(quads, region.Page.Material, points, view, glow: Glow);
    }

    /// <summary>
    /// Maps a value from 0 to 1 to an index: with 4 pictures, 0.5 gives picture 2. The limit
    /// catches a life progress of exactly 1, which would give index 4. Pictures must not be empty.
    /// </summary>
    Sprite GetPicture(in Particle particle) =>
        Pictures[Math.Min((int)((AnimatesPictures ? particle.LifeProgress : particle.RandomValue) * Pictures.Length),
            Pictures.Length - 1)];
}
