/*
 * Stores an animation as tracks, each driving one channel of one bone through three curves, one
 * per axis. The public methods that add keys all go through AddTrack, which splits the vectors by
 * axis and returns the clip so that calls can be chained. Add the tracks before creating a state
 * with the clip: AnimatorState looks up the bone of each track once, in its constructor, and
 * sampling relies on that array matching the track list.
 */
namespace Korvu.Engine.Animation;

/// <summary>An animation of bones, relative to their neutral pose.</summary>
public sealed class AnimationClip(string name, float length, bool loops = false)
{
    readonly List<Track> tracks = [];

    public string Name { get; } = name;

    /// <summary>In seconds.</summary>
    public float Length { get; } = length > 0 ? length
        : throw new ArgumentOutOfRangeException(nameof(length), length, $"The clip '{name}' has no length.");

    public bool Loops { get; } = loops;

    internal IReadOnlyList<Track> Tracks => tracks;

    public AnimationClip Rotate(string bone, params ReadOnlySpan<(float Time, Vector3 Degrees)> keys) =>
        AddTrack(bone, Channel.Rotation, keys);

    public AnimationClip Move(string bone, params ReadOnlySpan<(float Time, Vector3 Offset)> keys) =>
        AddTrack(bone, Channel.Position, keys);

    public AnimationClip Scale(string bone, params ReadOnlySpan<(float Time, Vector3 Factor)> keys) =>
        AddTrack(bone, Channel.Scale, keys);

    AnimationClip AddTrack(string bone, Channel channel, ReadOnlySpan<(float Time, Vector3 Value)> keys)
    {
        // Curve throws if there are no keys or if their times do not strictly increase, and the
        // clip then stays unchanged.
        tracks.Add(new Track(bone, channel, CreateCurve(keys, 0), CreateCurve(keys, 1), CreateCurve(keys, 2)));
        return this;
    }

    Curve CreateCurve(ReadOnlySpan<(float Time, Vector3 Value)> keys, int axis)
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
        public Vector3 ValueAt(float time) => new(X[time], Y[time], Z[time]);
    }
}
