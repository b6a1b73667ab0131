namespace Korvu.Engine.Modelling;

/// <summary>A part of a model that can be converted to a mesh.</summary>
public interface IModelPart
{
    Mesh Build(Rig rig);
}
