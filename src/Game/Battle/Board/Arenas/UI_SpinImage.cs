namespace Korvu.Cam;

/// <summary>Currently unused.</summary>
public sealed class UI_SpinImage : Component
{
    public float m_spinSpeed = 300;

    Image? m_image;

    protected override void OnCreate() => m_image = Get<Image>();

    protected override void Update()
    {
        if (m_image is not null)
            m_image.Object.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitZ,
                Time.Delta * m_spinSpeed * MathF.PI / 180);
    }
}
