namespace Korvu.Engine.Rendering;

/// <summary>A material can either cast shadows or receive them, but not both.</summary>
public enum ShadowMode
{
    None,
    Cast,
    Receive,
}
