/*
 * Update derives a hop and a tilt from real time, so the movement does not depend on the game's
 * time scale.
 */
namespace Korvu.Game.UI.Widgets;

/// <summary>Moves an object up and down like somebody who is running.</summary>
sealed class RunningAnimation : Component
{
    const float StepsPerSecond = 3.2f, Height = 9;

    float currentHeight;

    protected override void Update()
    {
        // Half a sine wave per step: the height goes from 0 to 9 and back.
        var phase = (float)(Time.RealNow * StepsPerSecond % 1) * MathF.PI;
        var height = MathF.Sin(phase) * Height;
        // Adds just the change, which keeps movement from elsewhere.
        Object.LocalPosition += new Vector3(0, height - currentHeight, 0);
        currentHeight = height;
        Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Cos(phase) * 0.04f);
    }
}
