using Korvu.Engine.Tweens;

namespace Korvu.Cam;

static class ShakeExtensions
{
    /// <param name="strength">The maximum distance on each axis.</param>
    /// <param name="vibrato">The number of movements per second.</param>
    /// <param name="randomness">The maximum random change of the direction, in degrees.</param>
    /// <param name="snapping">Whether the object moves by whole units.</param>
    public static Tween ShakePosition(this SceneObject target, float duration, Vector3 strength, int vibrato,
        float randomness, bool snapping, bool fadeOut) =>
        Tween.Start(target, duration, () =>
        {
            var startPosition = target.LocalPosition;
            var movementCount = Math.Max(2, (int)MathF.Round(vibrato * duration));
            var (fromOffset, toOffset, movementIndex) = (Vector3.Zero, Vector3.Zero, -1);
            var angleInDegrees = Random.Shared.NextSingle() * 360;
            return progress =>
            {
                var movementProgress = progress * movementCount;
                while (movementIndex < (int)movementProgress)
                {
                    movementIndex++;
                    fromOffset = toOffset;
                    angleInDegrees += 180 + (Random.Shared.NextSingle() * 2 - 1) * randomness;
                    var (sine, cosine) = MathF.SinCos(angleInDegrees * MathF.PI / 180);
                    // The angle is deliberately not converted to radians here, so that the height looks random.
                    var height = MathF.Sin(angleInDegrees);
                    var remainingStrength = fadeOut ? 1 - movementIndex / (float)movementCount : 1;
                    toOffset = movementIndex >= movementCount - 1 ? Vector3.Zero
                        : new Vector3(cosine, height, sine) * strength * remainingStrength;
                }
                var offset = progress >= 1 ? Vector3.Zero
                    : Vector3.Lerp(fromOffset, toOffset, movementProgress - movementIndex);
                target.LocalPosition = startPosition + (snapping ? Vector3.Round(offset) : offset);
            };
        }).WithEase(Ease.Linear);
}
