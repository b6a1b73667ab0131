namespace Korvu.Game.Screens.Popups;

/// <summary>Swings an object like a bell until it comes to rest.</summary>
sealed class RingingAnimation : Component
{
    double startTime;

    protected override void OnEnable() => startTime = Time.Now;

    protected override void Update()
    {
        var seconds = (float)(Time.Now - startTime);
        Object.LocalRotation =
            Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Sin(seconds * 15) * 0.3f * MathF.Exp(-seconds * 1.8f));
    }
}
