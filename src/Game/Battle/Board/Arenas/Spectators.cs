using Korvu.Engine.Animation;

namespace Korvu.Environment;

/// <summary>
/// The spectators of a match. They are part of the arena's picture. While they jump, a distorted copy of the picture
/// covers them.
/// </summary>
public sealed class Spectators : Component
{
    const float CellSize = 0.16f, JumpTime = 0.34f, JumpHeight = 0.2f, FullCheerDamage = 4, MaxJumps = 3;

    readonly List<Vector3> originalVertexPositions = [];
    MeshRenderer distortedPicture = null!;
    Spectator[] spectators = [];

    /// <summary>The position of a spectator's feet in board units, and the spectator's height.</summary>
    public readonly record struct Seat(float X, float Feet, float Height);

    /// <summary>With more damage, more spectators jump, and they jump more often.</summary>
    public void Cheer(int damage)
    {
        if (damage <= 0)
            return;
        foreach (var spectator in spectators)
            if (spectator.TotalJumps <= spectator.CompletedJumps
                && Random.Shared.NextSingle() < damage / FullCheerDamage)
                (spectator.CompletedJumps, spectator.TotalJumps) =
                    (-0.8f * Random.Shared.NextSingle(), Math.Clamp(damage / 2, 1, MaxJumps));
        distortedPicture.Enabled = true;
    }

    /// <param name="size">The size of the picture in board units.</param>
    internal void Create(IReadOnlyList<Seat> seats, Texture picture, Vector2 size)
    {
        spectators = [.. seats.Select(seat => new Spectator(seat))];
        var mesh = new Mesh("Guests");
        var (minCorner, maxCorner) =
            (new Vector2(seats.Min(seat => seat.X - seat.Height),
                seats.Min(seat => seat.Feet - seat.Height * 0.2f)),
                new Vector2(seats.Max(seat => seat.X + seat.Height),
                    seats.Max(seat => seat.Feet + seat.Height * 1.7f)));
        var areaSize = maxCorner - minCorner;
        var (columns, rows) = ((int)(areaSize.X / CellSize), (int)(areaSize.Y / CellSize));
        for (var j = 0; j <= rows; j++)
            for (var i = 0; i <= columns; i++)
            {
                var position = minCorner + areaSize * new Vector2((float)i / columns, (float)j / rows);
                originalVertexPositions.Add(new(position.X, 0.01f, position.Y));
                mesh.AddVertex(new Vertex(originalVertexPositions[^1], Vector3.UnitY,
                    new(position.X / size.X + 0.5f, 0.5f - position.Y / size.Y)));
                if (i == 0 || j == 0)
                    continue;
                var last = originalVertexPositions.Count - 1;
                mesh.AddTriangle(last - columns - 2, last - 1, last);
                mesh.AddTriangle(last - columns - 2, last, last - columns - 1);
            }
        distortedPicture = Object.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material, renderer.Order) =
            (mesh, new Material("Guests", Shader.Unlit)
            {
                MainTexture = picture, Blend = SurfaceBlend.Transparent,
            }, DrawingOrder.Ground - 1));
        distortedPicture.Enabled = false;
    }

    protected override void Update()
    {
        if (spectators.Length == 0 || !distortedPicture.Enabled)
            return;
        var isMoving = false;
        foreach (var spectator in spectators)
        {
            spectator.CompletedJumps =
                MathF.Min(spectator.CompletedJumps + Time.Delta / JumpTime, spectator.TotalJumps);
            isMoving |= spectator.CompletedJumps < spectator.TotalJumps;
            spectator.Lift = spectator.CompletedJumps <= 0 ? 0
                : JumpHeight * spectator.Seat.Height * MathF.Abs(MathF.Sin(spectator.CompletedJumps * MathF.PI));
        }
        distortedPicture.Enabled = isMoving;
        var mesh = distortedPicture.Mesh!;
        for (var i = 0; i < originalVertexPositions.Count; i++)
        {
            var (vertex, lift) = (mesh.Vertices[i], 0f);
            foreach (var spectator in spectators)
                if (spectator.Lift > 0)
                    lift = MathF.Max(lift, spectator.Lift * spectator.Seat.GetLiftShare(originalVertexPositions[i]));
            vertex.Position = originalVertexPositions[i] + new Vector3(0, 0, lift);
            mesh.Vertices[i] = vertex;
        }
        mesh.MarkChanged();
    }

    sealed class Spectator(Seat seat)
    {
        public readonly Seat Seat = seat;

        /// <summary>While <c>CompletedJumps</c> is negative, the spectator has not started to jump.</summary>
        public float CompletedJumps, TotalJumps;
        public float Lift;
    }
}

static class SpectatorExtensions
{
    static readonly Curve LiftByHeight = new([(-0.15f, 0), (0.08f, 1), (1.02f, 1), (1.6f, 0)]);

    /// <summary>How far a point of the picture moves with a jumping spectator, from 0 to 1.</summary>
    public static float GetLiftShare(this Spectators.Seat seat, Vector3 point)
    {
        var distance = MathF.Abs(point.X - seat.X) / seat.Height;
        return LiftByHeight[(point.Z - seat.Feet) / seat.Height] * Math.Clamp(1.9f - distance * 4.4f, 0, 1);
    }
}
