/*
 * Reduces a camera or a canvas to the vectors that turn flat shapes towards the viewer.
 */
using Korvu.Engine.Canvases;

namespace Korvu.Engine.Effects;

/// <summary>Lets flat pictures, such as particles, face the camera.</summary>
readonly record struct ViewDirections(Vector3 Right, Vector3 Up, Vector3 CameraPosition, bool IsOrthographic)
{
    public static ViewDirections Of(Camera camera) =>
        new(camera.Object.Right, camera.Object.Up, camera.Object.Position, camera.IsOrthographic);

    public static ViewDirections Of(Canvas canvas) =>
        new(canvas.Object.Right, canvas.Object.Up, CameraPosition: default, IsOrthographic: true);

    /// <summary>
    /// Parallel view rays share one direction: Up (0, 1, 0) and Right (1, 0, 0) give (0, 0, -1). In
    /// perspective, the result keeps the length of the distance.
    /// </summary>
    public Vector3 GetDirectionToCamera(Vector3 position) =>
        IsOrthographic ? Vector3.Cross(Up, Right) : CameraPosition - position;
}
