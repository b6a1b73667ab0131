/*
 * Adds only the change in height to the position in each frame, so other code can move the object
 * meanwhile; the rotation is overwritten.
 */
namespace Korvu.Game.UI.Widgets;

/// <summary>Bounces and tilts an object like a runner.</summary>
sealed class JoggingAnimation : Component
{
    const float StepsPerSecond = 3.2f, MaxHeight = 9, MaxTiltRadians = 0.04f;

    float previousHeight;

    protected override void Update()
    {
        // Half a sine wave per step: the height goes from 0 to 9 and back, the tilt from 0.04 to
        // -0.04.
        var phase = (float)(Time.UnscaledNow * StepsPerSecond % 1) * MathF.PI;
        var height = MathF.Sin(phase) * MaxHeight;
        Object.LocalPosition += new Vector3(0, height - previousHeight, 0);
        previousHeight = height;
        Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Cos(phase) * MaxTiltRadians);
    }
}
