namespace Korvu.Engine.Animation;

/// <summary>
/// A motion of bones, written as keys. Each says how far a bone leaves its place at rest, so one clip moves every
/// creature of the skeleton.
/// </summary>
public sealed class Clip(string name, float length, bool loops = false)
{
    readonly List<Track> tracks = [];

    public string Name { get; } = name;

    /// <summary>Seconds from start to end.</summary>
    public float Length { get; } = length > 0 ? length
        : throw new ArgumentOutOfRangeException(nameof(length), length, $"The clip '{name}' has no length.");

    public bool Loops { get; } = loops;

    internal IReadOnlyList<Track> Tracks => tracks;

    /// <summary>Turns a bone by Euler degrees; the keys' times are seconds.</summary>
    public Clip Turn(string bone, params ReadOnlySpan<(float Time, Vector3 Angles)> keys) =>
        Add(bone, Channel.Rotation, keys);

    /// <summary>Moves a bone within its parent.</summary>
    public Clip Move(string bone, params ReadOnlySpan<(float Time, Vector3 Offset)> keys) =>
        Add(bone, Channel.Position, keys);

    /// <summary>Stretches a bone and all that hangs on it; 1 is its size at rest.</summary>
    public Clip Stretch(string bone, params ReadOnlySpan<(float Time, Vector3 Factor)> keys) =>
        Add(bone, Channel.Scale, keys);

    Clip Add(string bone, Channel channel, ReadOnlySpan<(float Time, Vector3 Value)> keys)
    {
        tracks.Add(new Track(bone, channel, Part(keys, 0), Part(keys, 1), Part(keys, 2)));
        return this;
    }

    Curve Part(ReadOnlySpan<(float Time, Vector3 Value)> keys, int axis)
    {
        var points = new (float, float)[keys.Length];
        for (var i = 0; i < keys.Length; i++)
            points[i] = (keys[i].Time, keys[i].Value[axis]);
        return new Curve(points, Loops);
    }

    internal enum Channel
    {
        Position,
        Rotation,
        Scale,
    }

    internal sealed record Track(string Bone, Channel Channel, Curve X, Curve Y, Curve Z)
    {
        public Vector3 At(float time) => new(X[time], Y[time], Z[time]);
    }
}
