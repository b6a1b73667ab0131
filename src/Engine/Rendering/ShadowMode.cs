namespace Korvu.Engine.Rendering;

/// <summary>Whether an object casts shadows or receives them. It cannot do both.</summary>
public enum ShadowMode
{
    None,
    Cast,
    Receive,
}
