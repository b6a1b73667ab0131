using Korvu.Cam;
using Korvu.Engine.Inputs;

namespace Korvu.Environment;

/// <summary>The terrace above the town.</summary>
public sealed class ENV_Dozid : EnvironmentArena
{
    public void Click_Bell(SceneObject clickedObject)
    {
        Camera_Shake.Instance?.Play();
        clickedObject.ShakePosition(duration: 0.5f, strength: Vector3.One, vibrato: 1, randomness: 90,
            snapping: false, fadeOut: true);
        Log.Info("Clicked on Bell");
    }

    public sealed class Bell : Component, IPointerTarget
    {
        public ENV_Dozid arena = null!;

        public void OnPointerClick(in PointerEvent pointer) => arena.Click_Bell(Object);
    }
}
