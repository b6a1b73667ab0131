namespace Korvu.Engine.Modelling;

/// <summary>A part of a model that can be converted to a mesh.</summary>
public interface IModelled
{
    Mesh Build(Rig rig);
}
