[assembly: Engine.HoldsContentTypes]
