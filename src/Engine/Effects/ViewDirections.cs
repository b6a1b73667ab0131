using Korvu.Engine.Canvases;

namespace Korvu.Engine.Effects;

/// <summary>The position (<c>Eye</c>) and the directions of the camera. Flat pictures use them to face it.</summary>
readonly record struct ViewDirections(Vector3 Right, Vector3 Up, Vector3 Eye, bool IsOrthographic)
{
    public static ViewDirections Of(Camera camera) =>
        new(camera.Object.Right, camera.Object.Up, camera.Object.Position, camera.IsOrthographic);

    /// <summary>On a canvas, everything faces the same way as the canvas.</summary>
    public static ViewDirections Of(Canvas canvas) =>
        new(canvas.Object.Right, canvas.Object.Up, default, IsOrthographic: true);

    public Vector3 TowardsEye(Vector3 position) => IsOrthographic ? Vector3.Cross(Up, Right) : Eye - position;
}
