using Korvu.Engine.Animation;

namespace Korvu.Environment;

/// <summary>Lets the spectators in an arena's picture jump, by distorting a copy of the picture.</summary>
public sealed class Spectators : Component
{
    const float MeshCellSize = 0.16f, JumpDuration = 0.34f, RelativeJumpHeight = 0.2f, MinDamageForAllToJump = 4,
        MaxJumps = 3;

    readonly List<Vector3> originalVertexPositions = [];
    MeshRenderer distortedPicture = null!;
    Spectator[] spectators = [];

    /// <summary>X and FeetY are measured from the centre of the picture, in board units.</summary>
    public readonly record struct Seat(float X, float FeetY, float SpectatorHeight);

    public void Cheer(int damage)
    {
        if (damage <= 0)
            return;
        foreach (var spectator in spectators)
            if (spectator.TotalJumps <= spectator.JumpsDone
                && Random.Shared.NextSingle() < damage / MinDamageForAllToJump)
            {
                (spectator.JumpsDone, spectator.TotalJumps) =
                    (-0.8f * Random.Shared.NextSingle(), Math.Clamp(damage / 2, 1, MaxJumps));
            }
        distortedPicture.Enabled = true;
    }

    internal void Create(IReadOnlyList<Seat> seats, Texture picture, Vector2 size)
    {
        spectators = [.. seats.Select(seat => new Spectator(seat))];
        var mesh = new Mesh("Spectators");
        var (minCorner, maxCorner) =
            (new Vector2(seats.Min(seat => seat.X - seat.SpectatorHeight),
                seats.Min(seat => seat.FeetY - seat.SpectatorHeight * 0.2f)),
                new Vector2(seats.Max(seat => seat.X + seat.SpectatorHeight),
                    seats.Max(seat => seat.FeetY + seat.SpectatorHeight * 1.7f)));
        var areaSize = maxCorner - minCorner;
        var (columns, rows) = ((int)(areaSize.X / MeshCellSize), (int)(areaSize.Y / MeshCellSize));
        for (var row = 0; row <= rows; row++)
            for (var column = 0; column <= columns; column++)
            {
                var position = minCorner + areaSize * new Vector2((float)column / columns, (float)row / rows);
                originalVertexPositions.Add(new(position.X, 0.01f, position.Y));
                mesh.AddVertex(new Vertex(originalVertexPositions[^1], Vector3.UnitY,
                    new(position.X / size.X + 0.5f, 0.5f - position.Y / size.Y)));
                if (column == 0 || row == 0)
                    continue;
                var lastIndex = originalVertexPositions.Count - 1;
                mesh.AddTriangle(lastIndex - columns - 2, lastIndex - 1, lastIndex);
                mesh.AddTriangle(lastIndex - columns - 2, lastIndex, lastIndex - columns - 1);
            }
        distortedPicture = Object.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material, renderer.Order) =
            (mesh, new Material("Spectators", Shader.Unlit)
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
            spectator.JumpsDone = MathF.Min(spectator.JumpsDone + Time.Delta / JumpDuration, spectator.TotalJumps);
            isMoving |= spectator.JumpsDone < spectator.TotalJumps;
            spectator.Lift = spectator.JumpsDone <= 0 ? 0
                : RelativeJumpHeight * spectator.Seat.SpectatorHeight
                    * MathF.Abs(MathF.Sin(spectator.JumpsDone * MathF.PI));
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

        /// <summary>Negative while the spectator waits before the first jump.</summary>
        public float JumpsDone;
        public float TotalJumps, Lift;
    }
}

static class SeatExtensions
{
    static readonly Curve LiftShareByHeight = new([(-0.15f, 0), (0.08f, 1), (1.02f, 1), (1.6f, 0)]);

    /// <summary>How much of a spectator's lift applies to this point of the picture, from 0 to 1.</summary>
    public static float GetLiftShare(this Spectators.Seat seat, Vector3 point)
    {
        // The picture lies flat on the board, so its Y is the Z of the point.
        var relativeHeight = (point.Z - seat.FeetY) / seat.SpectatorHeight;
        var relativeDistance = MathF.Abs(point.X - seat.X) / seat.SpectatorHeight;
        return LiftShareByHeight[relativeHeight] * Math.Clamp(1.9f - relativeDistance * 4.4f, 0, 1);
    }
}
