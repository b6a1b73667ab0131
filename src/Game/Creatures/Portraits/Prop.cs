using SkiaSharp;

namespace Korvu.Game.Creatures.Portraits;

/// <summary>An object that a creature holds in a picture.</summary>
/// <param name="Icon">
/// The name of the icon whose shape the object has, "*can" for a tin can telephone, or "*hammer" for a smith's hammer.
/// </param>
public sealed record Prop(string Icon, Vector3 Position, Vector3 Angles, float Size, string Color)
{
    /// <summary>A picture that is shown instead of a model. It always faces the camera.</summary>
    public SKImage? Picture { get; init; }

    /// <summary>The position of a <c>Picture</c> is relative to this bone, that of a model to the creature.</summary>
    public string Bone { get; init; } = "";
}
