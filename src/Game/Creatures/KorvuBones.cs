namespace Korvu.Game.Creatures;

/// <summary>The body parts to which effects can be attached.</summary>
public enum KorvuBones { Mouth = 0, LeftEye = 1, RightEye = 2, RightPaw = 3, LeftPaw = 4 }
