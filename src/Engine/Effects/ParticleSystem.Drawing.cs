using Korvu.Engine.Canvases;

namespace Korvu.Engine.Effects;

// Draws a quad for each particle, and a ribbon for its trail.
public sealed partial class ParticleSystem
{
    internal override bool IsVisibleTo(Camera camera) =>
        count > 0 && canvasGraphic is not { Enabled: true } && base.IsVisibleTo(camera);

    internal override (Vector3 Center, float Radius) WorldBounds
    {
        get
        {
            var (min, max, maxExtent) = (new Vector3(float.MaxValue), new Vector3(float.MinValue), 0f);
            foreach (ref var particle in Particles)
            {
                min = Vector3.Min(min, particle.Position);
                max = Vector3.Max(max, particle.Position);
                maxExtent =
                    MathF.Max(maxExtent, particle.Size + particle.Velocity.Length() * (StretchSeconds + TrailSeconds));
            }
            var (center, radius) = ((min + max) / 2, Vector3.Distance(min, max) / 2 + maxExtent * 2);
            return MovesWithObject ? (Object.ToWorld(center), radius * Scale) : (center, radius);
        }
    }

    /// <summary>How much the object is scaled.</summary>
    float Scale => Vector3.TransformNormal(Vector3.UnitX, Object.WorldMatrix).Length();

    internal override void Draw(Painter painter)
    {
        quads.Begin(pixelsPerUnit: 1);
        quads.SetState(Matrix4x4.Identity, opacity: 1, clipRect: null);
        Draw(quads, ViewDirections.Of(painter.CurrentCamera));
        quads.Draw(painter, Matrix4x4.Identity);
    }

    /// <summary>Adds the particles and their trails to a batch, in world coordinates.</summary>
    internal void Draw(QuadBatcher target, in ViewDirections view)
    {
        var (pose, scale) = MovesWithObject ? (Object.WorldMatrix, Scale) : (Matrix4x4.Identity, 1);
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            var color = particle.Color * ColorOverLife[particle.LifeProgress];
            var size = particle.Size * SizeOverLife[particle.LifeProgress] * scale;
            if (color.A <= 0 || size <= 0)
                continue;
            var region = GetPicture(particle).GetRegion(pixelsPerUnit: 1);
            if (TrailSeconds > 0)
                DrawTrail(target, i, region, pose, size, color, view);
            DrawPicture(target, particle, region, pose, size, color, view);
        }
    }

    void DrawPicture(QuadBatcher target, in Particle particle, in AtlasRegion region, in Matrix4x4 pose, float size,
        Color color, in ViewDirections view)
    {
        var (right, up) = Facing == ParticleFacing.Ground
            ? (Vector3.Normalize(Object.Right), Vector3.Normalize(Object.Forward))
            : (view.Right, view.Up);
        var (position, length) = (Vector3.Transform(particle.Position, pose), size);
        if (Facing == ParticleFacing.Motion)
        {
            var motion = Vector3.TransformNormal(particle.Velocity, pose);
            length += motion.Length() * StretchSeconds;
            var across = Vector3.Cross(view.TowardsEye(position), motion);
            if (across.LengthSquared() > 1e-12f)
            {
                right = -Vector3.Normalize(across);
                up = Vector3.Normalize(motion);
            }
        }
        if (particle.Angle != 0)
        {
            var (sine, cosine) = MathF.SinCos(particle.Angle * MathF.PI / 180);
            (right, up) = (right * cosine + up * sine, up * cosine - right * sine);
        }
        var pictureSize = GetPicture(particle).Size;
        (right, up) = (right * (size * pictureSize.X / pictureSize.Y / 2), up * (length / 2));
        var (upperLeft, lowerRight) = (region.UpperLeft, region.LowerRight);
        target.Add(region.Page.Material,
        [
            new QuadCorner(position - right - up, new Vector2(upperLeft.X, lowerRight.Y), color),
            new QuadCorner(position - right + up, upperLeft, color),
            new QuadCorner(position + right + up, new Vector2(lowerRight.X, upperLeft.Y), color),
            new QuadCorner(position + right - up, lowerRight, color),
        ], default, Glow);
    }

    /// <summary>Repeats the middle column of the particle's picture, to give the trail the same soft edges.</summary>
    void DrawTrail(QuadBatcher target, int index, in AtlasRegion region, in Matrix4x4 pose, float size,
        Color color, in ViewDirections view)
    {
        Span<RibbonPoint> points = stackalloc RibbonPoint[PointsPerTrail + 1];
        var middleColumn = (region.UpperLeft.X + region.LowerRight.X) / 2;
        for (var i = 0; i <= PointsPerTrail; i++)
        {
            var position = i == 0 ? particles[index].Position : trails[index * PointsPerTrail + i - 1];
            var strength = 1 - i / (float)PointsPerTrail;
            points[i] = new RibbonPoint(Vector3.Transform(position, pose), size * TrailWidth * strength,
                color.WithAlpha(color.A * strength),
                new Vector2(middleColumn, region.UpperLeft.Y), new Vector2(middleColumn, region.LowerRight.Y));
        }
        Ribbon.Add(target, region.Page.Material, points, view, glow: Glow);
    }

    Sprite GetPicture(in Particle particle) =>
        Pictures[Math.Min((int)((AnimatesPictures ? particle.LifeProgress : particle.RandomValue) * Pictures.Length),
            Pictures.Length - 1)];
}
