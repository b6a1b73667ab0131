namespace Korvu.Engine.Animation;

/// <summary>
/// An animation of bones, made of keyframes. Keyframes are relative to the neutral pose of the bones, so a clip works
/// for all creatures with the same skeleton.
/// </summary>
public sealed class AnimationClip(string name, float length, bool loops = false)
{
    readonly List<Track> tracks = [];

    public string Name { get; } = name;

    /// <summary>The length in seconds.</summary>
    public float Length { get; } = length > 0 ? length
        : throw new ArgumentOutOfRangeException(nameof(length), length, $"The clip '{name}' has no length.");

    public bool Loops { get; } = loops;

    internal IReadOnlyList<Track> Tracks => tracks;

    /// <summary>Adds a rotation of a bone. Times are in seconds, and angles in degrees.</summary>
    public AnimationClip Rotate(string bone, params ReadOnlySpan<(float Time, Vector3 Angles)> keys) =>
        AddTrack(bone, Channel.Rotation, keys);

    /// <summary>Adds a movement of a bone relative to its parent.</summary>
    public AnimationClip Move(string bone, params ReadOnlySpan<(float Time, Vector3 Offset)> keys) =>
        AddTrack(bone, Channel.Position, keys);

    /// <summary>Adds a scaling of a bone and its children. A factor of 1 is their normal size.</summary>
    public AnimationClip Scale(string bone, params ReadOnlySpan<(float Time, Vector3 Factor)> keys) =>
        AddTrack(bone, Channel.Scale, keys);

    AnimationClip AddTrack(string bone, Channel channel, ReadOnlySpan<(float Time, Vector3 Value)> keys)
    {
        tracks.Add(new Track(bone, channel, AxisCurve(keys, 0), AxisCurve(keys, 1), AxisCurve(keys, 2)));
        return this;
    }

    Curve AxisCurve(ReadOnlySpan<(float Time, Vector3 Value)> keys, int axis)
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
