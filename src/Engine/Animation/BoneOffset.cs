/*
 * Describes how far a bone is from its neutral pose, so that poses can be blended and stacked
 * without knowing the model. Positions add up, while rotations and scales multiply.
 */
namespace Korvu.Engine.Animation;

/// <summary>The difference between a bone's current and neutral pose.</summary>
struct BoneOffset
{
    public Vector3 Position;
    public Quaternion Rotation;
    public Vector3 Scale;

    /// <summary>
    /// Use this instead of the default value, whose scale and rotation are all zeros.
    /// </summary>
    public static BoneOffset None { get; } = new() { Rotation = Quaternion.Identity, Scale = Vector3.One };

    public static BoneOffset Lerp(in BoneOffset from, in BoneOffset to, float amount) => new()
    {
        Position = Vector3.Lerp(from.Position, to.Position, amount),
        Rotation = Quaternion.Slerp(from.Rotation, to.Rotation, amount),
        Scale = Vector3.Lerp(from.Scale, to.Scale, amount),
    };

    /// <summary>
    /// The order matters for rotations: the upper layer's rotation goes on the right.
    /// </summary>
    public static BoneOffset Add(in BoneOffset lowerLayersOffset, in BoneOffset upperLayerOffset) => new()
    {
        Position = lowerLayersOffset.Position + upperLayerOffset.Position,
        Rotation = lowerLayersOffset.Rotation * upperLayerOffset.Rotation,
        Scale = lowerLayersOffset.Scale * upperLayerOffset.Scale,
    };
}
