using Korvu.Engine.Canvases;

namespace Korvu.Engine.Effects;

/// <summary>How flat things have to turn to be seen from the front.</summary>
readonly record struct Sight(Vector3 Right, Vector3 Up, Vector3 Eye, bool IsParallel)
{
    public static Sight Of(Camera camera) =>
        new(camera.Object.Right, camera.Object.Up, camera.Object.Position, camera.Orthographic);

    /// <summary>The same on a canvas, which is always looked at from the front.</summary>
    public static Sight Of(Canvas canvas) => new(canvas.Object.Right, canvas.Object.Up, default, IsParallel: true);

    public Vector3 TowardsEye(Vector3 place) => IsParallel ? Vector3.Cross(Up, Right) : Eye - place;
}
