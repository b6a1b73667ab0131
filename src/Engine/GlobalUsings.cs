global using System.Diagnostics.CodeAnalysis;
global using System.Numerics;
global using Korvu.Engine.Diagnostics;
global using Korvu.Engine.Rendering;
global using Korvu.Engine.Routines;
global using Korvu.Engine.Scenes;
global using Korvu.Engine.Timing;
