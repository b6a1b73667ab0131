namespace Korvu.Game.Screens.Popups;

/// <summary>Swings an object like a bell until it comes to rest.</summary>
sealed class RingingAnimation : Component
{
    double startTime;

    protected override void OnEnable() => startTime = Time.Now;

    protected override void Update()
    {
        var elapsedSeconds = (float)(Time.Now - startTime);
        var angle = MathF.Sin(elapsedSeconds * 15) * 0.3f * MathF.Exp(-elapsedSeconds * 1.8f);
        Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);
    }
}
