namespace Korvu.Engine.Rendering;

public enum ShadowMode
{
    None,
    Cast,
    Receive,
}
